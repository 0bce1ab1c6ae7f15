using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.Sections;

namespace Oravine.Game.Base.PlayerData;

public sealed partial class BlueHeartsSystemData
{
    public static int UnlockLevel { get => Model.unlockLevel; set => Set(ref Model.unlockLevel, value); }

    public static bool IsRandomSeedDailyPuzzle { get => Model.IsRandomSeedDailyPuzzle; set => Set(ref Model.IsRandomSeedDailyPuzzle, value); }

    public static SkipSettingsDataModel SkipSettings => Model.skipSettings ??= new SkipSettingsDataModel();

    public static AdsSettingsDataModel AdsSettings => Model.adsSettings ??= new AdsSettingsDataModel();

    public static void InitializeSettingConfig(DailyPuzzleSettings? config)
    {
        if (config == null)
            return;

        FollowPerk();
        Model.unlockLevel = config.DailyQuestUnlockLevel;
        Model.BlueHeartsRefillDurationInSeconds = config.TimeToRefill * 60;
        Model.MaxBlueHeartsCount = config.TotalNumberOfDpLives;
        Model.CurrentBlueHearts = Math.Clamp(CurrentBlueLifeCount, 0, MaxBlueLifeCount);
        Model.PlayOnCost = config.PlayOnCost;
        Model.MoreTimeCost = config.MoreTimeCost;
        Model.OnLevelFailAddXSeconds = config.OnLevelFailAddXSeconds;
        Model.MissClickReduceXSeconds = config.MissClickReduceXSeconds;
        Model.wheresQuilloZoom = config.WheresQuilloZoom;
        Model.IsRandomSeedDailyPuzzle = config.IsRandomSeedInDailyPuzzle ?? false;

        var skip = Model.skipSettings = new SkipSettingsDataModel
        {
            MaxCostForSkippingCooldown = config.MaxCostForSkippingCooldown,
            MinCostForSkippingCooldown = config.MinCostForSkippingCooldown,
            IsSkipInCoinsDisabled = config.IsSkipInCoinsEnabled,
        };
        if (config.Intervals != 0)
            skip.IntervalsTimeInMinutes = config.Intervals;
        if (config.IntervalReduction != 0)
            skip.IntervalReductionCost = config.IntervalReduction;

        var ads = Model.adsSettings = new AdsSettingsDataModel();
        ads.isAdsButtonDisabled = config.IsReduceInAdsEnabled ?? ads.isAdsButtonDisabled;
        ads.adsCapping = config.AdsCapping ?? ads.adsCapping;
        ads.adsCoolDownReduction = config.AdCooldownReduction ?? ads.adsCoolDownReduction;
        ads.adsResetTime = config.AdsResetTime ?? ads.adsResetTime;
        SaveData();
    }

    /// <summary>Adds the ticket of the perk, or takes its room away.</summary>
    public static void SetActiveAdditionalLives(bool active)
    {
        Model.AdditionalLivesCount = active ? 1 : 0;
        ChangeAmountOfTickets(CurrentBlueLifeCount);
    }

    // The configuration comes more than once, the perk's change must be heard once.
    private static void FollowPerk()
    {
        SignalBus.Get<PerkActivatedSignal>().Unsubscribe(PerkType.AdditionalTicketDailyPuzzle, OnPerkActivated);
        SignalBus.Get<PerkActivatedSignal>().Subscribe(PerkType.AdditionalTicketDailyPuzzle, OnPerkActivated);
        SignalBus.Get<PerkDeactivatedSignal>().Unsubscribe(PerkType.AdditionalTicketDailyPuzzle, OnPerkDeactivated);
        SignalBus.Get<PerkDeactivatedSignal>().Subscribe(PerkType.AdditionalTicketDailyPuzzle, OnPerkDeactivated);
    }

    private static void OnPerkActivated() => SetActiveAdditionalLives(true);

    private static void OnPerkDeactivated() => SetActiveAdditionalLives(false);
}
