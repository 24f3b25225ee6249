namespace Zephyrine;

/// <summary>The pacing of normal play.</summary>
public sealed class ZPTrackPacing : TrackPacing
{
}
