using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Play.AreYouSure;

/// <summary>All that one pop-up shows and does.</summary>
/// <param name="SequenceEndedAction">Runs when the player has declined the last step.</param>
public sealed record AreYouSureViewData(
    IReadOnlyList<AreYouSureStepData> AreYouSureSteps, AreYouSureAnalyticsDataWrapper AnalyticsDataWrapper,
    Action MainButtonAction, Action SequenceEndedAction, Action? AdsShownAction) : IDisposable
{
    /// <summary>What a revive brings along.</summary>
    public GenericRewardsData? RewardsData { get; init; }

    public void Dispose()
    {
        foreach (var component in AreYouSureSteps.SelectMany(step => step.ComponentsData))
            component.Dispose();
    }
}

/// <summary>One screen of the pop-up.</summary>
public sealed record AreYouSureStepData(IReadOnlyList<AreYouSureBaseComponentData> ComponentsData);

/// <summary>A part of a step.</summary>
public abstract record AreYouSureBaseComponentData : IDisposable
{
    public virtual void Dispose() => GC.SuppressFinalize(this);
}

/// <summary>The strip that names what happened, and moves on by itself.</summary>
public sealed record AreYouSureStripComponentData(string StripLocalizationKey, string StripDefaultText) : AreYouSureBaseComponentData;

/// <summary>The panel and its header.</summary>
public sealed record AreYouSurePopupComponentData(
    bool IsInQiroMasters, AreYouSureReason Reason, string HeaderDefaultText, string HeaderLocalizationKey, LevelDifficulty LevelDifficulty) : AreYouSureBaseComponentData;

/// <summary>The main button, and whether a video may be offered beside it.</summary>
public sealed record AreYouSureButtonComponentData(
    int ReviveCost, AreYouSureReason Reason, string ButtonLocalizationKey, string ButtonDefaultText, GameState GameState, AreYouSureContentType ContentType,
    bool ShouldShowAdButton) : AreYouSureBaseComponentData;

/// <summary>What stands in the middle of the panel.</summary>
public sealed record AreYouSureContentComponentData(AreYouSureContentType ContentType, IAreYouSureContentTypeData? ContentData) : AreYouSureBaseComponentData
{
    public override void Dispose()
    {
        (ContentData as IDisposable)?.Dispose();
        base.Dispose();
    }
}

/// <summary>Turns the offer below the panel on.</summary>
public sealed record AreYouSureBannerComponentData : AreYouSureBaseComponentData;

/// <summary>Lets the player hold the background to see the board.</summary>
public sealed record AreYouSureTapToSeeTheBoardComponentData : AreYouSureBaseComponentData;

/// <summary>What the events of one pop-up tell of it.</summary>
public sealed class AreYouSureAnalyticsDataWrapper
{
    public AreYouSureReason Reason { get; set; }

    public int ReviveCost { get; set; }

    public int ReviveSeconds { get; set; }

    /// <summary>The JSON of those shown; "null" when none applies, and unset when none is registered.</summary>
    public string? Achievements { get; set; }

    /// <summary>The revives before this pop-up.</summary>
    public int CurrentAttemptsAmount { get; set; }

    /// <summary>The content that was shown last.</summary>
    public AreYouSureContentType ContentType { get; set; }

    public GenericRewardsData? AvailableReviveRewards { get; set; }

    public string? PlayOnSource { get; set; }

    public AreYouSureAnalyticsDataWrapper Clone()
    {
        var clone = (AreYouSureAnalyticsDataWrapper)MemberwiseClone();
        clone.AvailableReviveRewards = AvailableReviveRewards?.Rewards is { } rewards ? new(rewards) : null;
        return clone;
    }
}
