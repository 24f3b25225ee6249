namespace Zephyrine;

/// <summary>A display of a run that also teaches.</summary>
public interface ILessonDisplay
{
    /// <summary>Tells the player what to do on the piece that begins.</summary>
    void ShowTutorialDisplay(ZP2TutorialTrackPacing.DisplayType type, string text);
}
