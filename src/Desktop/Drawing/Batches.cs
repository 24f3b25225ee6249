namespace Desktop;

/// <summary>A mesh that is drawn where its renderer stands.</summary>
interface IPlaced<T>
    where T : struct, IPlaced<T>
{
    MeshRenderer Renderer { get; }
    CardMesh Mesh { get; }
    bool ShowsBacks { get; }

    /// <summary>Metres from the eye beyond which nothing of it shows.</summary>
    float Farthest { get; }

    /// <summary>Whether both can be drawn at once, if their mesh is small.</summary>
    bool IsLike(in T other);
}

/// <summary>Things of a <see cref="Batches{T}"/> that are drawn at once, and the listed corners of theirs that are seen.</summary>
readonly record struct Batch(int First, int Count, int Corner, int Corners);

/// <summary>
/// Draws things in a given order: small equal ones that follow each other at once, and without a graphics card only what an eye sees of
/// them. The caller chooses the program and its colours.
/// </summary>
/// <param name="outlines">Only forms count, not colours and normals.</param>
sealed class Batches<T>(Motion motion, bool outlines = false) : IDisposable
    where T : struct, IPlaced<T>
{
    readonly List<Batch> _seen = [];
    readonly Sieve? _sieve = Gl.IsSoftware ? new() : null;

    /// <summary>What is to be drawn; call <see cref="Sift"/> when it is complete and in order.</summary>
    public List<T> Things { get; } = [];

    public ReadOnlySpan<Batch> Seen => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_seen);

    /// <summary>Finds out what an eye sees.</summary>
    public void Sift(in Eye eye)
    {
        _seen.Clear();
        _sieve?.Clear();
        for (int first = 0, count; first < Things.Count; first += count)
        {
            count = Together(first);
            int corner = _sieve?.Count ?? 0;
            for (int copy = 0; copy < count && _sieve is not null; copy++)
            {
                var thing = Things[first + copy];
                var form = FormOf(thing);
                uint shift = (uint)(copy * form.Corners);
                var part = eye with { Farthest = thing.Farthest };
                foreach (var limb in thing.Mesh.Limbs)
                {
                    var order = form.Order.Slice(limb.First, limb.Count);
                    _sieve.Add(limb.Facets, order, shift, motion.Of(limb.On(thing.Renderer)), part, thing.ShowsBacks);
                }
            }
            if (_sieve is null || _sieve.Count > corner)
                _seen.Add(new(first, count, corner, (_sieve?.Count ?? 0) - corner));
        }
        _sieve?.Load();
    }

    /// <summary>Draws a batch with the program in use, which must know bones if the batch holds several things or a figure.</summary>
    public void Draw(in Batch batch, CardProgram program)
    {
        var thing = Things[batch.First];
        if (batch.Count == 1)
            motion.Place(program, thing.Renderer);
        else
        {
            for (int i = 0; i < batch.Count; i++)
                motion.Gather(i, Things[batch.First + i].Renderer.Object);
            motion.PlaceAll(program, batch.Count);
        }
        if (_sieve is null)
            FormOf(thing).Draw(batch.Count);
        else
        {
            FormOf(thing).Open(batch.Count);
            _sieve.Draw(batch.Corner, batch.Corners);
        }
    }

    CardTriangles FormOf(in T thing) => outlines ? thing.Mesh.Outline : thing.Mesh.Faces;

    /// <summary>How many things from one on are drawn at once.</summary>
    int Together(int first)
    {
        int count = 1;
        if (Things[first].Mesh.IsSmall)
            while (first + count < Things.Count && count < Motion.MostBones && Things[first].IsLike(Things[first + count]))
                count++;
        return count;
    }

    public void Dispose() => _sieve?.Dispose();
}
