namespace Oravine.Game.Base.Analytics.Front;

/// <summary>What analytics remember of this installation.</summary>
public sealed class UserData
{
    public string? UserId { get; set; }

    /// <summary>The first start, in Unix milliseconds.</summary>
    public long FirstTouchTimestamp { get; set; }

    public int AmountSession { get; set; }

    /// <summary>Levels that were won or lost.</summary>
    public int PlayCount { get; set; }

    public int Progress { get; set; }

    public int SuccessfulLevels { get; set; }

    public int AmountInterstitialImpressions { get; set; }

    public int AmountRewardedImpressions { get; set; }

    public int AmountBannerImpressions { get; set; }
}
