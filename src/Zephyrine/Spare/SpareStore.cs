namespace Zephyrine;

/// <summary>What the store counts for tools.</summary>
public static class SpareStore
{
    extension(IAPEventTrackingInfo events)
    {
        public int CancelCount => events.Cancels.EventCount;
        public int FailureCount => events.Failures.EventCount;
    }
}
