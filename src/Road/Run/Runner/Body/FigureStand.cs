namespace Zephyrine;

/// <summary>Where a figure stands: some have effects of one kind for the title and of another for menus and runs.</summary>
public static class FigureStand
{
    /// <summary>The layers of the figure that waits on the title, and of the figures in menus.</summary>
    public const int TitleGround = 8,
        Menus = 21;

    extension(Component part)
    {
        public bool IsOnTitle => part.Object.Layer == TitleGround;
    }

    /// <summary>Gives a part of a figure the game's own material of the same name, where there is one.</summary>
    public static void UseResourceMaterial(MeshRenderer? part)
    {
        if (part?.SharedMaterial is { } material && Resources.Load<Material>(material.Name) is { } own)
            part.SharedMaterial = own;
    }
}
