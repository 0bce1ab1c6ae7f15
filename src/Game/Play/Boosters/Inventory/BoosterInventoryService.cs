/*
 * Builds one handler for each booster type and passes calls on to one of them or to them all; the
 * handlers hold the timers, amounts and states. Ticks do nothing until the signal for loaded game
 * data runs OnAppLoad, which refreshes the handlers and sets the clock going. From then on a tick
 * refreshes, about once a second, the handlers with granted time, while the calls made around a
 * level refresh them all.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Play.Boosters.Buttons;
using Oravine.Game.Play.Boosters.FreeTime;

namespace Oravine.Game.Play.Boosters.Inventory;

/// <summary>Keeps one handler for each booster and lets those look at the clock once a second whose time runs.</summary>
public sealed class BoosterInventoryService : IBoosterInventoryService, IListener, ITickable
{
    public const string MagnetIsOnKey = "boosters_magnet_on";
    public const string BoostersDefaultPriceKeySuffix = "-default-price";
    public const string BoosterImprovementsOnToggleKey = "booster_improvements_on";
    public const string BoostersPermanentPromotionToggle = "vi_boosters_permanent_promotion";

    private const int TimeLimitedUsageCountPerLevel = 1;

    private readonly IConfigDefaultsService _config;

    /// <summary>
    /// Infinity keeps Tick from touching the handlers' data before OnAppLoad sets this to 0.
    /// </summary>
    private double _nextUpdate = double.PositiveInfinity;

    public BoosterInventoryService(IConfigDefaultsService config, Container container)
    {
        _config = config;
        // The enum's names become part of the configuration keys, so AddSlot reads
        // "booster_addslot_unlock_level", and renaming a member changes its keys. Two names with
        // one value would make ToDictionary throw.
        BoosterHandlersByKind = Enum.GetValues<BoosterType>().ToDictionary(kind => kind, kind => container.Create<BoosterInventoryHandler>(
            new BoosterInventoryParams(kind, TimeLimitedUsageCountPerLevel, $"booster_{KeyOf(kind)}_unlock_level", $"booster_{KeyOf(kind)}_initial_inventory")));
    }

    public IReadOnlyDictionary<BoosterType, BoosterInventoryHandler> BoosterHandlersByKind { get; }

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<GameDataLoadedSignal>(), OnAppLoad);

    public void Tick()
    {
        if (Stage.Clock.RealTime < _nextUpdate)
            return;
        // Counted from now and not from the last due time, so a long pause is followed by one
        // refresh, not by several.
        _nextUpdate = Stage.Clock.RealTime + 1;
        // Everything else changes between levels, and each level begins with a look at all of them.
        ForAll(static handler =>
        {
            // A timer that has just run out still has its duration stored, so it passes this check
            // once more and UpdateData can clear it.
            if (handler.IsTimeLimitedRemaining())
                handler.UpdateData();
        });
    }

    public BoosterInventoryHandler GetBoosterHandler(BoosterType kind) => BoosterHandlersByKind[kind];

    public void UpdateData() => ForAll(handler => handler.UpdateData());

    public void AttemptUnlockBoosters() => UpdateData();

    public void ResetTimeLimitedUsageCounts() => ForAll(handler => handler.ResetTimeLimitedUsagePerLevel());

    public void OnNewLevelStart(BoosterType boosterType, bool willPlayTutorial) => GetBoosterHandler(boosterType).OnNewLevelStart(willPlayTutorial);

    /// <summary>
    /// Boosters with granted time that the player has yet to be shown, the earliest unlocked first;
    /// locked ones and those in their free tutorial are left out.
    /// </summary>
    public List<BoosterInventoryHandler> FindTimeToShow() =>
        [.. BoosterHandlersByKind.Values
            .Where(handler => IsBoosterOn(handler.Type) && handler.ShouldShowLimitlessTimeBoosterTutorial())
            .OrderBy(handler => handler.GetBoosterUnlockLevel())];

    public void GiveBoosterInitialInventoryIfPlayerEligible() => ForAll(handler => handler.GiveBoosterInitialInventoryIfPlayerEligible());

    public bool IsBoosterOn(BoosterType boosterType) => boosterType switch
    {
        BoosterType.AddSlot => _config.GetToggle(MagnetIsOnKey, false),
        _ => Enum.IsDefined(boosterType),
    };

    public bool IsBoostersPermanentPromotionActive() => _config.GetToggle(BoostersPermanentPromotionToggle, false);

    public int GetBoosterDefaultPrice(BoosterType boosterType) =>
        _config.GetClientDefault(KeyOf(boosterType) + BoostersDefaultPriceKeySuffix, 0);

    /// <summary>
    /// The "or" belongs to the pattern, so the handler is asked for both kinds of gift. For other
    /// gifts the cast of their type is never reached.
    /// </summary>
    public bool IsBoosterRewardTimeLimitedRemaining(GiftData giftData) =>
        giftData.giftType is GiftType.Booster or GiftType.LimitedBooster && GetBoosterHandler((BoosterType)giftData.type).IsTimeLimitedRemaining();

    public void OnAppLoad()
    {
        UpdateData();
        ForAll(handler => handler.UpdateInitialInventoryClaimedState());
        // Makes the next tick refresh at once.
        _nextUpdate = 0;
    }

    private static string KeyOf(BoosterType type) => $"{type}".ToLowerInvariant();

    private void ForAll(Action<BoosterInventoryHandler> act)
    {
        foreach (var handler in BoosterHandlersByKind.Values)
            act(handler);
    }
}

[RootInstaller]
public sealed class BoosterInventoryInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<BoosterInventoryService>().AsInterfaces();
        bind.Single<InLevelBoosterTutorialService>().AsInterfaces();
        bind.Single<BoosterButtonPositionService>().AsInterfaces();
    }
}
