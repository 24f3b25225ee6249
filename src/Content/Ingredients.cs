using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Content;

/// <summary>
/// Knows what a bundle is made from: the compiled code of its maker, of all that this calls and so on, in the game and its engine, too, and
/// the values that the maker holds.
/// </summary>
public static class Ingredients
{
    /// <summary>
    /// Changes with everything that may change what a maker makes. Code counts by the order in which it is found: the compiler numbers what
    /// has no name, and gives other numbers when a neighbour is added.
    /// </summary>
    public static string DigestOf(Delegate maker)
    {
        List<CodePart> parts = [];
        Dictionary<CodePart, int> numbers = [];
        HashSet<string> called = [];
        List<CodePart> overrides = [];
        Find(CodePart.Holding(maker));
        for (int i = 0; i < parts.Count; i++)
        {
            foreach (var use in parts[i].Uses)
                Find(use);
            overrides.AddRange(parts[i].Overrides);
            if (i == parts.Count - 1)
                foreach (var method in overrides)
                    if (called.Contains(method.CalledAs!))
                        Find(method);
        }

        using var digest = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        List<int> places = [];
        foreach (var part in parts)
        {
            places.Clear();
            foreach (var use in part.Uses)
                places.Add(numbers[use]);
            foreach (var method in part.Overrides)
                places.Add(numbers.GetValueOrDefault(method, -1));
            digest.AppendData(part.Digest);
            digest.AppendData(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(places)));
        }
        return Convert.ToHexStringLower(digest.GetHashAndReset());

        void Find(CodePart part)
        {
            if (!numbers.TryAdd(part, parts.Count))
                return;
            parts.Add(part.Read());
            if (part.CalledAs is { } name)
                called.Add(name);
        }
    }
}
