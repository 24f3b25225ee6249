namespace Zephyrine;

/// <summary>What an advertisement is: watched for a reward, put between two pages, or a strip beside the run.</summary>
public enum AdType
{
    Video,
    Card,
    Banner,
}
