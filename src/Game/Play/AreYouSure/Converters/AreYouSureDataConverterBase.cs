/*
 * Builds the data of a pop-up from the reason an attempt is at risk. The factory picks a converter
 * for the reason; its GetViewData calls the shared helpers here, and each adds one step to Steps,
 * so the order of calls is the order the player sees. The helpers also fill one analytics object,
 * which goes into the view data together with the steps. A converter gathers state as it works and
 * therefore serves a single pop-up.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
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
    /// <summary>
    /// Makes a new converter each time, as its steps and analytics must not pass to the next
    /// pop-up. A new reason needs an arm here, or opening the pop-up throws.
    /// </summary>
    public static IAreYouSureDataConverter GetConverter(AreYouSureReason reason, AreYouSureContext context) => reason switch
    {
        AreYouSureReason.OutOfSpace => new OutOfSpaceAreYouSureDataConverter(context),
        AreYouSureReason.OutOfTime => new OutOfTimeAreYouSureDataConverter(context),
        AreYouSureReason.Bomb => new HoleBombAreYouSureDataConverter(context),
        AreYouSureReason.Quit => new QuitAreYouSureDataConverter(context),
        AreYouSureReason.Ice => new IceAreYouSureDataConverter(context),
        AreYouSureReason.Weight => new WeightAreYouSureDataConverter(context),
        AreYouSureReason.Cone => new ConeAreYouSureDataConverter(context),
        AreYouSureReason.LockedJelly => new LockedJellyAreYouSureDataConverter(context),
        AreYouSureReason.CupcakeTray => new CupcakeTrayAreYouSureDataConverter(context),
        AreYouSureReason.Crate => new CrateAreYouSureDataConverter(context),
        AreYouSureReason.NestingJelly => new NestedJellyAreYouSureDataConverter(context),
        _ => throw new ArgumentOutOfRangeException(nameof(reason), reason, null),
    };
}

/// <summary>The steps that the flows share.</summary>
public abstract class AreYouSureDataConverterBase(AreYouSureContext context) : IAreYouSureDataConverter
{
    /// <summary>Prices the revive.</summary>
    protected abstract AreYouSureReason Reason { get; }

    /// <summary>
    /// This very list goes into the view data, uncopied. Running GetViewData twice on one converter
    /// would show each step twice.
    /// </summary>
    protected List<AreYouSureStepData> Steps { get; } = [];

    protected GameState GameState => context.GameState;

    protected IAreYouSureActions AreYouSureActions => context.Actions;

    protected IAreYouSureReviveService ReviveService => context.ReviveService;

    /// <summary>
    /// Made at the first use and then kept, so the cost and the attempts are those of that moment,
    /// while later changes by the helpers reach the same object. Reason is virtual; waiting for the
    /// first use keeps it out of the constructor.
    /// </summary>
    protected AreYouSureAnalyticsDataWrapper AnalyticsDataWrapper =>
        field ??= new() { Reason = Reason, CurrentAttemptsAmount = ReviveService.GetReviveCount(), ReviveCost = ReviveCost };

    protected int ReviveSeconds => ReviveService.GetReviveSeconds();

    /// <summary>
    /// Follows the converter's Reason, not the one in the analytics, which a converter may
    /// overwrite.
    /// </summary>
    private int ReviveCost => ReviveService.GetReviveCost(Reason);

    /// <summary>
    /// The configured number wins, even a zero, which shows no achievements; the constant serves
    /// only when there is no configuration or no number in it.
    /// </summary>
    private int MaxAchievements => context.Config?.MaxAchievementsToShow ?? AreYouSureConst.MaxAchievementsToShow;

    /// <summary>
    /// The same two conditions decide the price in AreYouSureReviveService. Change both together,
    /// or the step shown and the cost will tell of different modes.
    /// </summary>
    private bool IsDailyPuzzleState => context.GameState == GameState.DAILYQUEST && context.ConfigDefaults.GetToggle("new_daily_puzzle", false);

    public abstract AreYouSureViewData GetViewData();

    /// <summary>
    /// The components are copied into a list at once, so the step does not depend on the sequence
    /// passed in.
    /// </summary>
    protected void AddStep(params IEnumerable<AreYouSureBaseComponentData> components) => Steps.Add(new([.. components]));

    /// <summary>
    /// The strip is a step of its own, before the panel, and not a part of it.
    /// </summary>
    protected void AddStripComponent(Wording strip) => AddStep(new AreYouSureStripComponentData(strip.Key, strip.Default));

    /// <param name="isOffer">An offer has the banner, and lets the player look at the board.</param>
    protected void AddPopupComponents(
        AreYouSureContentType contentType, Wording header, Wording button, IAreYouSureContentTypeData? contentData, bool isOffer, bool shouldShowAdButton = true)
    {
        List<AreYouSureBaseComponentData> components =
        [
            new AreYouSureButtonComponentData(ReviveCost, Reason, button.Key, button.Default, GameState, contentType, shouldShowAdButton),
            new AreYouSurePopupComponentData(context.DataProvider.HasJoinedQiroMaster, Reason, header.Default, header.Key, context.LevelDifficulty),
            new AreYouSureContentComponentData(contentType, contentData),
        ];
        if (isOffer)
            components.AddRange(new AreYouSureBannerComponentData(), new AreYouSureTapToSeeTheBoardComponentData());
        AddStep(components);
    }

    protected void AddReviveOffer(AreYouSureContentType contentType, Wording header, Wording button, ReviveContentTypeData offer)
    {
        // Analytics get the seconds held by the offer, not a second reading, so both tell the same
        // number.
        AnalyticsDataWrapper.ReviveSeconds = offer.ReviveSeconds;
        AddPopupComponents(contentType, header, button, offer, isOffer: true);
    }

    /// <summary>Tells of the first of these that the player stands to lose. False when there is nothing to lose.</summary>
    protected bool TryAddLossStep(
        AreYouSureContentType achievements, AreYouSureContentType ticket, AreYouSureContentType life, Wording button, bool shouldShowAdButton = true)
    {
        // Also writes the shown achievements into the analytics, even when no step follows.
        var items = GetAvailableAchievements();
        // The daily puzzle takes no life, so there this is false whether or not the player's lives
        // are limitless.
        var costsLife = !IsDailyPuzzleState && !context.DataProvider.HasLimitlessLife;
        // In the daily puzzle a step is always added, as the ticket is at stake. Elsewhere a
        // player with limitless life and no achievement to lose has nothing to be warned of.
        if (items.Count == 0 && !IsDailyPuzzleState && !costsLife)
            return false;
        // Achievements come before the ticket, and the ticket before the life. With two
        // achievements and a limited life, the step shows the achievements and carries the life as
        // CostsLife; with none, it shows the life alone and has no content.
        var contentType = items.Count > 0 ? achievements : IsDailyPuzzleState ? ticket : life;
        var content = items.Count > 0 ? new AreYouSureContentTypeData(items) { CostsLife = costsLife } : null;
        AddPopupComponents(contentType, AreYouSureConst.Header, button, content, isOffer: false, shouldShowAdButton);
        return true;
    }

    /// <summary>A flow that ends the attempt when every step is declined.</summary>
    protected AreYouSureViewData BuildFailFlow(Action playOn, Action adsShown) => new(Steps, AnalyticsDataWrapper, playOn, AreYouSureActions.FailLevel, adsShown);

    protected GenericRewardsData? GetAvailableReviveRewards() => ReviveService.GetRevivesRewards(GameState);

    private List<IAreYouSureContentItem> GetAvailableAchievements()
    {
        if (context.Achievements.Count == 0)
            return [];
        // An achievement without a priority entry yields null, which equals no game state, so it
        // drops out here and the sorting below can rely on an entry. ShouldDisplay is asked only
        // when the game state fits. Lower numbers come first and equal ones keep their registered
        // order; the cut follows the sorting, so priorities 5, 1 and 3 with room for two show 1
        // and 3.
        var shown = context.Achievements
            .Where(achievement => FindPriority(achievement)?.GameState == context.GameState && achievement.ShouldDisplay())
            .OrderBy(achievement => FindPriority(achievement)!.Priority)
            .Take(MaxAchievements)
            .ToList();
        AnalyticsDataWrapper.Achievements = shown.Count == 0 ? "null" : Describe(shown);
        // The prefab is passed as a function, so this method does not read it while the assets may
        // still be loading.
        return [.. shown.Select(achievement => new AreYouSureContentItem(achievement.ContentData, () => achievement.ContentPrefab))];
    }

    /// <summary>
    /// Type and subtype must both match, and the first such entry decides the priority and the game
    /// state.
    /// </summary>
    private AreYouSureAchievementPriorityData? FindPriority(IAreYouSureAchievement achievement) =>
        context.Config?.AchievementPriorities?.Find(entry => entry.Type == achievement.Type && entry.SubType == achievement.SubType);

    private static string Describe(List<IAreYouSureAchievement> achievements)
    {
        var json = new JObject();
        foreach (var (index, achievement) in achievements.Index())
        {
            // Index counts from 0 but the keys from 1, so the first achievement gives
            // achievement_1_type and its two companions. The order is that of the display.
            json[$"achievement_{index + 1}_type"] = achievement.Type;
            json[$"achievement_{index + 1}_subtype"] = achievement.SubType;
            json[$"achievement_{index + 1}_amount"] = achievement.Amount;
        }

        return json.ToString(Formatting.None);
    }
}
