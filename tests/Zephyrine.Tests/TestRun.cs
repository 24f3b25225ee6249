/*
 * Finds the tests in the running assembly, runs those asked for and turns the outcome into an exit
 * code. Run starts discovery and then execution, and blocks on an event after each, while the
 * framework reports back through OnMessage. That method fills the list and the failure count
 * before it sets the matching event, so Run reads them only once they are complete. The same
 * object also serves as the options for both phases.
 */
using System.Reflection;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Zephyrine.Tests;

/// <summary>Runs tests without the SDK's own runner, which does not come along with a published program.</summary>
/// <param name="names">Those of tests or of their classes; none stands for all.</param>
sealed class TestRun(string[] names)
    : LongLivedMarshalByRefObject,
        IMessageSink,
        ITestFrameworkDiscoveryOptions,
        ITestFrameworkExecutionOptions
{
    readonly List<IXunitTestCase> _found = [];
    readonly ManualResetEventSlim _isFound = new(),
        _isDone = new();
    int _failed;

    public int Run()
    {
        var program = Assembly.GetExecutingAssembly();
        using XunitTestFramework framework = new(this);
        framework.GetDiscoverer(Reflector.Wrap(program)).Find(false, this, this);
        _isFound.Wait();
        var wanted = _found.FindAll(IsWanted);
        // A name counts as missing if no wanted test bears it as class or method. Naming a class
        // that has only slow tests therefore fails the run.
        var missing = names.Except(wanted.SelectMany(static test => new[] { ClassOf(test), test.TestMethod.Method.Name })).ToArray();
        foreach (string name in missing)
            Console.WriteLine($"FAILED: there is no {name} among the tests");
        framework.GetExecutor(program.GetName()).RunTests(wanted, this, this);
        _isDone.Wait();
        // One unknown name is enough for exit code 1, even if all the tests that ran passed.
        return _failed + missing.Length == 0 ? 0 : 1;
    }

    /// <summary>A slow test has to be asked for by its own name.</summary>
    bool IsWanted(IXunitTestCase test) =>
        names.Contains(test.TestMethod.Method.Name)
        || !test.Traits.ContainsKey("Category") && (names.Length == 0 || names.Contains(ClassOf(test)));

    /// <summary>
    /// Keeps what follows the last dot, so "Zephyrine.Tests.GameStartTests" is asked for as
    /// "GameStartTests".
    /// </summary>
    static string ClassOf(ITestCase test) => test.TestMethod.TestClass.Class.Name.Split('.')[^1];

    public bool OnMessage(IMessageSinkMessage message)
    {
        switch (message)
        {
            case ITestCaseDiscoveryMessage { TestCase: IXunitTestCase test }:
                _found.Add(test);
                break;
            case IDiscoveryCompleteMessage:
                _isFound.Set();
                break;
            case ITestFailed fault:
                Console.WriteLine($"FAILED: {fault.Test.DisplayName}\n{fault.Messages[0]}\n{fault.StackTraces[0]}");
                break;
            case ITestAssemblyFinished all:
                _failed = all.TestsFailed;
                Console.WriteLine($"{all.TestsRun - all.TestsFailed - all.TestsSkipped} passed, {all.TestsFailed} failed");
                _isDone.Set();
                break;
        }
        // True tells the framework to carry on; false would ask it to stop.
        return true;
    }

    /// <summary>All is as usual.</summary>
    TValue ITestFrameworkOptions.GetValue<TValue>(string name) => default!;

    /// <summary>
    /// Values set by the framework are dropped, so reads keep giving the default.
    /// </summary>
    void ITestFrameworkOptions.SetValue<TValue>(string name, TValue value) { }
}
