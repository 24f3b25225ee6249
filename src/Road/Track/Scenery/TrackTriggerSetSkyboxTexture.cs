namespace Zephyrine;

/// <summary>Gives the sky the look of another one.</summary>
public sealed class TrackTriggerSetSkyboxTexture : TrackPieceTrigger
{
    /// <summary>Carries the mesh of the other sky.</summary>
    public SceneObject? zoneSkybox;
    protected override bool Lasts => true;

    protected override void DoTrigger(float currentSpeed, float relSpeed)
    {
        if (FindPiece()?.Creator is { } creator && zoneSkybox.Live()?.Below<MeshRenderer>()?.SharedMaterial is { } material)
            creator.SetSkyboxTexture(material);
    }
}
