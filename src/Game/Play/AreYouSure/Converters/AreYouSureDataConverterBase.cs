using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Play.AreYouSure.Achievements;

namespace Oravine.Game.Play.AreYouSure.Converters;

/// <summary>Turns one reason into the steps of a pop-up.</summary>
public interface IAreYouSureDataConverter
{
    /// <summary>Called once.</summary>
    AreYouSureViewData GetViewData();
}

/// <summary>What a pop-up is made from.</summary>
public sealed record AreYouSureContext(
    AreYouSureConfigData? Config, GameState GameState, LevelDifficulty LevelDifficulty, IAreYouSureDataProvider DataProvider, IAreYouSureActions Actions,
    IReadOnlyList<IAreYouSureAchievement> Achievements, IAreYouSureReviveService ReviveService, IConfigDefaultsService ConfigDefaults);

/// <summary>Finds the converter of a reason.</summary>
public static class AreYouSureDataConverterFactory
{
    public static IAreYouSureDataConverter GetConverter(AreYouSureReason reason, AreYouSureContext context) => reason switch
    {
        AreYouSureReason.OutOfSpace => new OutOfSpaceAreYouSureDataConverter(context),
        AreYouSureReason.OutOfTime => new OutOfTimeAreYouSureDataConverter(context),
        AreYouSureReason.Bomb => new HoleBombAreYouSureDataConverter(context),
        AreYouSureReason.Quit => new QuitAreYouSureDataConverter(context),
        >= AreYouSureReason.Ice and <= AreYouSureReason.NestingJelly => new BlockerFailAreYouSureDataConverter(context, reason),
        _ => throw new ArgumentOutOfRangeException(nameof(reason), reason, null),
    };
}

/// <summary>The steps that the flows share.</summary>
/// <param name="reason">Prices the revive.</param>
public abstract class AreYouSureDataConverterBase(AreYouSureContext context, AreYouSureReason reason) : IAreYouSureDataConverter
{
    protected AreYouSureContext Context => context;

    protected AreYouSureReason Reason => reason;

    protected List<AreYouSureStepData> Steps { get; } = [];

    protected AreYouSureAnalyticsDataWrapper AnalyticsDataWrapper { get; } = new()
    {
        Reason = reason, CurrentAttemptsAmount = context.ReviveService.GetReviveCount(), ReviveCost = context.ReviveService.GetReviveCost(reason),
    };

    private bool IsDailyPuzzleState => context.GameState == GameState.DAILYQUEST && context.ConfigDefaults.GetToggle("new_daily_puzzle", false);

    public abstract AreYouSureViewData GetViewData();

    protected void AddStripComponent(Wording strip) => Steps.Add(new([new AreYouSureStripComponentData(strip)]));

    /// <param name="isOffer">An offer has the banner, and lets the player look at the board.</param>
    protected void AddPopupComponents(
        AreYouSureContentType contentType, Wording header, Wording button, IAreYouSureContentTypeData? contentData, bool isOffer, bool shouldShowAdButton = true)
    {
        List<AreYouSureBaseComponentData> components =
        [
            new AreYouSureButtonComponentData(reason, button, context.ReviveService.GetReviveCost(reason), context.GameState, contentType, shouldShowAdButton),
            new AreYouSurePopupComponentData(reason, header, context.LevelDifficulty, context.DataProvider.HasJoinedQiroMaster),
            new AreYouSureContentComponentData(contentType, contentData),
        ];
        if (isOffer)
            components.AddRange(new AreYouSureBannerComponentData(), new AreYouSureTapToSeeTheBoardComponentData());
        Steps.Add(new(components));
    }

    protected void AddReviveOffer(AreYouSureContentType contentType, Wording header, Wording button)
    {
        AnalyticsDataWrapper.ReviveSeconds = context.ReviveService.GetReviveSeconds();
        AddPopupComponents(contentType, header, button, new ReviveContentTypeData(context.GameState, AnalyticsDataWrapper.ReviveSeconds), isOffer: true);
    }

    /// <summary>Tells of the first of these that the player stands to lose. False when there is nothing to lose.</summary>
    protected bool TryAddLossStep(
        AreYouSureContentType achievements, AreYouSureContentType ticket, AreYouSureContentType life, Wording button, bool shouldShowAdButton = true)
    {
        var items = GetAvailableAchievements();
        if (items.Count == 0 && !IsDailyPuzzleState && context.DataProvider.HasLimitlessLife)
            return false;
        var contentType = items.Count > 0 ? achievements : IsDailyPuzzleState ? ticket : life;
        AddPopupComponents(contentType, AreYouSureConst.Header, button, items.Count > 0 ? new AreYouSureContentTypeData(items) : null, isOffer: false, shouldShowAdButton);
        return true;
    }

    /// <summary>A flow whose main button plays on for coins.</summary>
    protected AreYouSureViewData BuildFailFlow() =>
        new(Steps, AnalyticsDataWrapper, () => context.Actions.PlayOn(reason), context.Actions.FailLevel, () => context.Actions.AdsShown(reason));

    private List<IAreYouSureContentItem> GetAvailableAchievements()
    {
        if (context.Achievements.Count == 0)
            return [];
        var shown = context.Achievements
            .Where(achievement => FindPriority(achievement)?.GameState == context.GameState && achievement.ShouldDisplay())
            .OrderBy(achievement => FindPriority(achievement)!.Priority)
            .Take(context.Config?.MaxAchievementsToShow ?? AreYouSureConst.MaxAchievementsToShow)
            .ToList();
        AnalyticsDataWrapper.Achievements = shown.Count == 0 ? "null" : Describe(shown);
        return [.. shown.Select(achievement => new AreYouSureContentItem(achievement.ContentData, achievement.ContentAsset))];
    }

    private AreYouSureAchievementPriorityData? FindPriority(IAreYouSureAchievement achievement) =>
        context.Config?.AchievementPriorities?.Find(entry => entry.Type == achievement.Type && entry.SubType == achievement.SubType);

    private static string Describe(List<IAreYouSureAchievement> achievements)
    {
        var json = new JObject();
        foreach (var (index, achievement) in achievements.Index())
        {
            json[$"achievement_{index + 1}_type"] = achievement.Type;
            json[$"achievement_{index + 1}_subtype"] = achievement.SubType;
            json[$"achievement_{index + 1}_amount"] = achievement.Amount;
        }

        return json.ToString(Formatting.None);
    }
}
