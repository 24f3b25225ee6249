namespace Engine;

/// <summary>Anything that turns itself into a dictionary and back, and so can stand in lists and maps of a record.</summary>
public interface IParsableJSONListElement
{
    /// <summary>False when the dictionary lacks something that the element cannot do without.</summary>
    bool FromDict(Dict dict);
    Dict? ToDict();
}

/// <summary>
/// Base of everything that is saved, configured or received: its members marked <see cref="KeyAttribute"/> are all there
/// is to say about its form. The constructor without arguments must give plain values that are the same in every game.
/// Members may be of any type with a static FromString; it is stored as its text.
/// </summary>
public abstract class Record : IParsableJSONListElement
{
    /// <summary>Writes the members in the order of their declaration, those of base types last.</summary>
    public virtual Dict ToDict()
    {
        var dict = new Dict();
        foreach (var member in RecordMember.Of(GetType()))
            member.Write(this, dict);
        return dict;
    }

    public virtual bool FromDict(Dict dict)
    {
        bool complete = true;
        foreach (var member in RecordMember.Of(GetType()))
            complete &= member.Read(this, dict);
        return complete;
    }

    /// <summary>
    /// Keys of a text, from which this record was read, that have no effect: nothing in this game depends on them, the record does
    /// not know them, or their values are of another kind.
    /// </summary>
    public virtual IEnumerable<string> FindIdle(Dict dict)
    {
        var members = RecordMember.Of(GetType());
        Dict? written = null;
        foreach (var (name, stored) in dict)
        {
            var readers = members.Where(member => member.Name == name).ToList();
            foreach (string idle in readers.SelectMany(member => member.FindIdle(this, stored)))
                yield return idle;
            // Some records read further keys in their own way.
            if (readers.Count == 0 && !(written ??= ToDict()).ContainsKey(name))
                yield return name;
        }
    }

    /// <summary>Takes in another copy of this record, each member by its own rule.</summary>
    public virtual void MergeWith(Record other)
    {
        foreach (var member in RecordMember.Of(GetType()))
            member.Join(this, other);
    }

    /// <summary>Gives every keyed member the value of a new record.</summary>
    public virtual void Reset()
    {
        object fresh = Activator.CreateInstance(GetType(), nonPublic: true)!;
        foreach (var member in RecordMember.Of(GetType()))
            member.CopyFrom(fresh, this);
    }

    /// <summary>Turns the dates of form <see cref="DateForm.Seconds"/> into clock readings, for records that choose by a member.</summary>
    protected internal virtual bool DatesAreLocal => false;

    protected internal virtual void Warn(string text) => Log.Warn(text);
}
