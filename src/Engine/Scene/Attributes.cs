namespace Engine;

/// <summary>Marks a public member as state of the running game: templates neither store nor copy it.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class LiveAttribute : Attribute;

/// <summary>Marks a property with a body of its own as a value that templates store and copy.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute;

/// <summary>Places a component type among the others in every phase of a tick; lower runs earlier, 0 is usual.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int order) : Attribute
{
    public int Order => order;
}
