using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.Boosters.PreBoosters;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;
using Oravine.Game.Play.Boosters.Tutorials;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.LevelEnd;

namespace Oravine.Game.Play.Levels.States;

/// <summary>Carries the player's progress and the economy around a level: boosters, lives, rewarded ads and win streaks.</summary>
public sealed partial class UserLevelState(ILogger logger) : StateServiceBase<LevelStateData>(
    logger,
    typeof(PlayerModel),
    typeof(BoosterModel),
    typeof(PreboosterModel),
    typeof(LifeSystemModel),
    typeof(TimedRewardedButtonsDataModel),
    typeof(RewardMultiplierDataModel),
    typeof(LevelWinStreakDataModel),
    typeof(GeneralLevelWinStreakDataModel),
    typeof(RewardedAdsStateDataModel),
    typeof(GumbrookGameData))
{
    public override string Domain => "level";

    public override bool IsMigratedFromLegacy => true;

    protected override LevelStateData SerializeInternal(IDataModelProvider provider)
    {
        var player = provider.Get<PlayerModel>();
        var boosters = provider.Get<BoosterModel>().InventoryData;
        var preBoosters = provider.Get<PreboosterModel>().InventoryData;
        var days = provider.Get<TimedRewardedButtonsDataModel>().days;
        var multiplier = provider.Get<RewardMultiplierDataModel>();
        var streak = provider.Get<LevelWinStreakDataModel>();
        var ads = provider.Get<RewardedAdsStateDataModel>();
        return new()
        {
            Level = player.Progress,
            egtLevel = player.Round,
            Boosters = Enum.GetValues<BoosterType>()
                .ToDictionary(BoosterToStringMapper.AsString, BoosterStateData? (type) => GetBoosterStateData(boosters[type])),
            PreBoosters = LevelStateData.PreBoosterKinds
                .ToDictionary(PreBoosterMapper.ToStateName, PreboosterStateData? (kind) => GetPreboosterStateData(preBoosters[kind])),
            Life = GetLifeStateData(provider.Get<LifeSystemModel>()),
            RewardedAds = new(days.impressionCount, days.impressionDay),
            RewardMultiplier = new(MillisecondsOfUtc(multiplier.lastUsedDateTime), MillisecondsOfUtc(multiplier.endDateTime)),
            LevelWinStreakData = new(streak.CurrentStep, streak.HasTutorialBeenShown),
            GeneralLevelWinStreak = provider.Get<GeneralLevelWinStreakDataModel>().GeneralLevelWinStreak,
            RewardedAdsV2 = new(new(ads.PlacementsStateData), ads.LastAdView),
            FreeOutOfSpaceUsage = provider.Get<GumbrookGameData>().FreeOutOfSpaceUsage,
            TotalScore = player.TotalScore,
        };
    }

    protected override void Deserialize(LevelStateData record, IDataModelProvider provider)
    {
        if (record.LevelWinStreakData != null)
        {
            var streak = provider.Get<LevelWinStreakDataModel>();
            (streak.CurrentStep, streak.HasTutorialBeenShown) = record.LevelWinStreakData;
        }

        var player = provider.Get<PlayerModel>();
        (player.Progress, player.Round, player.TotalScore) = (record.Level, record.egtLevel, record.TotalScore);
        provider.Get<GeneralLevelWinStreakDataModel>().GeneralLevelWinStreak = record.GeneralLevelWinStreak;
        SetBoosters(provider.Get<BoosterModel>(), Required(record.Boosters));
        SetPreBoosters(provider.Get<PreboosterModel>(), Required(record.PreBoosters));
        SetLives(provider.Get<LifeSystemModel>(), Required(record.Life));

        var days = provider.Get<TimedRewardedButtonsDataModel>().days;
        (days.impressionCount, days.impressionDay) = Required(record.RewardedAds);

        var ads = provider.Get<RewardedAdsStateDataModel>();
        ads.PlacementsStateData = record.RewardedAdsV2?.PlacementsData ?? [];
        ads.LastAdView = record.RewardedAdsV2?.LastAdView ?? 0;

        var multiplier = provider.Get<RewardMultiplierDataModel>();
        multiplier.lastUsedDateTime = StateTimeUtility.ToUtcTime(Required(record.RewardMultiplier).LastUsedDateTime);
        multiplier.endDateTime = StateTimeUtility.ToUtcTime(record.RewardMultiplier.EndDateTime);
        provider.Get<GumbrookGameData>().FreeOutOfSpaceUsage = record.FreeOutOfSpaceUsage;
    }

    /// <summary>What this machine notes of the player who leaves, and would hold against the one who comes: the tries, and the helpers' lessons.</summary>
    public override void Forget(IDataModelProvider provider)
    {
        provider.Get<LevelOptionsModel>().attemptNumber = 0;
        provider.Save(typeof(LevelOptionsModel));
        foreach (var lesson in PreboosterConfig.Kinds.Select(PreBoosterTutorialFlowService.IdOf))
        {
            Preferences.Current.Delete(lesson);
            Preferences.Current.Delete(PreboosterInventoryHandler.FreeUseKeyOf(lesson));
        }
    }

    private static BoosterStateData GetBoosterStateData(GenericBoosterInventoryData entry) => new(
        entry.Amount,
        entry.TimeLimitedActivationDateMs,
        StateTimeUtility.WholeMilliseconds(entry.TimeLimitedDuration),
        StateTimeUtility.WholeMilliseconds(entry.TimeLimitedInventory),
        entry.TutorialShowKind,
        entry.HasPlayerClaimInitialInventory);

    private static PreboosterStateData GetPreboosterStateData(PreboosterInventoryData entry) => new(
        entry.Amount, entry.TimeLimitedActivationDateMs, StateTimeUtility.WholeMilliseconds(entry.TimeLimitedDuration), entry.IsInitialInventoryClaimed);

    private static LifeStateData GetLifeStateData(LifeSystemModel lives) => new(
        lives.CurrentLifeCount,
        StateTimeUtility.ToUnixTimeMillisecondsSafe(lives.RefillStartTime),
        StateTimeUtility.ToUnixTimeMillisecondsSafe(lives.limitlessLifeStartTime),
        lives.limitlessLifeStartTimeUTC,
        lives.limitlessLifeDuration,
        lives.lifeQueue,
        lives.TeamsLivesBank.UserId,
        [.. lives.TeamsLivesBank.CollectedIds]);

    // The multiplier's moments are universal also when they are not marked so.
    private static long MillisecondsOfUtc(DateTime moment) =>
        StateTimeUtility.ToUnixTimeMillisecondsSafe(moment.Kind == DateTimeKind.Local ? moment : DateTime.SpecifyKind(moment, DateTimeKind.Utc));

    private static void SetBoosters(BoosterModel model, Dictionary<string, BoosterStateData?> boosters)
    {
        foreach (var type in Enum.GetValues<BoosterType>())
        {
            var name = BoosterToStringMapper.AsString(type);
            var (entry, state) = (model.InventoryData[type], Required(boosters[name], name));
            entry.Amount = state.Amount;
            entry.TimeLimitedActivationDateMs = state.TimeLimitedActivationTime;
            entry.TimeLimitedDuration = TimeSpan.FromMilliseconds(state.TimeLimitedDuration);
            entry.TimeLimitedInventory = TimeSpan.FromMilliseconds(state.TimeLimitedInventory);
            entry.TutorialShowKind = state.LimitedTimeTutorialState;
            entry.HasPlayerClaimInitialInventory = state.ClaimedInitialInventory;
        }
    }

    private static void SetPreBoosters(PreboosterModel model, Dictionary<string, PreboosterStateData?> preBoosters)
    {
        foreach (var kind in LevelStateData.PreBoosterKinds)
        {
            if (preBoosters[PreBoosterMapper.ToStateName(kind)] is not { } state)
                continue;
            var entry = model.InventoryData[kind];
            entry.Amount = state.Amount;
            entry.TimeLimitedActivationDateMs = state.TimeLimitedActivationTime;
            entry.TimeLimitedDuration = TimeSpan.FromMilliseconds(state.TimeLimitedDuration);
            entry.IsInitialInventoryClaimed = state.ClaimedInitialInventory;
        }
    }

    // A moment that is still to come here is of a machine whose clock is ahead, and nobody has set this one back.
    private static DateTime NotLaterThanNow(long moment) =>
        StateTimeUtility.ToLocalTime(Math.Min(moment, StateTimeUtility.ToUnixTimeMillisecondsSafe(Instants.Now)));

    private static void SetLives(LifeSystemModel model, LifeStateData life)
    {
        model.CurrentLifeCount = life.LifeCount;
        model.RefillStartTime = NotLaterThanNow(life.RefillStartTime);
        model.limitlessLifeStartTime = NotLaterThanNow(life.LimitlessLifeStartTime);
        model.limitlessLifeStartTimeUTC = life.LimitlessLifeStartTimeUTC;
        model.limitlessLifeDuration = life.LimitlessLifeDuration;
        model.lifeQueue = life.LifeQueue;
        model.TeamsLivesBank.UserId = life.TeamsReceiptUser;
        model.TeamsLivesBank.CollectedIds = [.. life.TeamsCollectedIds ?? []];
    }
}

[RootInstaller]
public sealed class UserLevelStateInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<UserLevelState>().AsInterfaces();
}
