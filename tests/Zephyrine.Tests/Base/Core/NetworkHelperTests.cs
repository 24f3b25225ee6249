/*
 * Checks that the game counts as connected when the system forbids it to look at the network. A
 * thread of its own installs a system call filter, asks for the network's state and hands the
 * result back through a captured variable.
 */
using System.Runtime.InteropServices;

namespace Zephyrine.Tests;

public static unsafe partial class NetworkHelperTests
{
    const int NoNewRights = 38,
        Filter = 22,
        ByRules = 2;

    struct Rules
    {
        public ushort Count;
        public ulong* First;
    }

    [LibraryImport("libc")]
    private static partial int prctl(int what, nint value, Rules* rules, nint none, nint nothing);

    /// <summary>Refuses the present thread what tells of the network, as sandboxes do: it cannot open a socket of family 16.</summary>
    static bool Hide()
    {
        const ulong isSocket = 41L << 32 | 3 << 24 | 0x15,
            isOfFamily = 16L << 32 | 1 << 24 | 0x15;
        // Each entry packs code, jump distances and operand. A call other than 41, or a family
        // other than 16, jumps to the last entry, which allows it; otherwise the fifth returns
        // error 0x61.
        ulong[] rules = [0x20, isSocket, 16L << 32 | 0x20, isOfFamily, 0x50061L << 32 | 6, 0x7fff0000L << 32 | 6];
        fixed (ulong* first = rules)
        {
            Rules all = new() { Count = (ushort)rules.Length, First = first };
            return prctl(NoNewRights, 1, null, 0, 0) == 0 && prctl(Filter, ByRules, &all, 0, 0) == 0;
        }
    }

    [Fact]
    public static void A_network_that_the_system_hides_from_the_game_counts_as_connected()
    {
        if (!OperatingSystem.IsLinux() || RuntimeInformation.ProcessArchitecture != Architecture.X64)
            return;
        object? seen = null;
        // The filter can't be taken off again, so it must die with this thread.
        Thread inside = new(() =>
        {
            using World game = new();
            try
            {
                seen = Hide() ? (KorvexNetworkHelper.CheckNetworkStatus(), KorvexNetworkHelper.CurrentReachability) : null;
            }
            catch (Exception fault)
            {
                seen = fault;
            }
        });
        inside.Start();
        inside.Join();
        Assert.Equal((true, NetworkReachability.ReachableViaLocalAreaNetwork), seen);
    }
}
