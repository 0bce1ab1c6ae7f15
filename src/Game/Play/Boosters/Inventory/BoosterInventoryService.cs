using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Play.Boosters.Inventory;

/// <summary>Keeps one handler for each booster and lets those look at the clock once a second whose time runs.</summary>
public sealed class BoosterInventoryService : IBoosterInventoryService, IService, ITickable
{
    private readonly Subscriptions _subscriptions = new();
    private readonly IConfigDefaultsService _config;

    private double _nextUpdate = double.PositiveInfinity;

    public BoosterInventoryService(IConfigDefaultsService config, Container container)
    {
        _config = config;
        BoosterHandlersByKind = Enum.GetValues<BoosterType>().ToDictionary(kind => kind, kind => container.Create<BoosterInventoryHandler>(kind));
    }

    public IReadOnlyDictionary<BoosterType, BoosterInventoryHandler> BoosterHandlersByKind { get; }

    public Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<GameDataLoadedSignal>(), OnAppLoad);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public void Tick()
    {
        if (Stage.Clock.RealTime < _nextUpdate)
            return;
        _nextUpdate = Stage.Clock.RealTime + 1;
        // Everything else changes between levels, and each level begins with a look at all of them.
        ForAll(static handler =>
        {
            if (handler.IsTimeLimitedRemaining())
                handler.UpdateData();
        });
    }

    public BoosterInventoryHandler GetBoosterHandler(BoosterType kind) => BoosterHandlersByKind[kind];

    public void UpdateData() => ForAll(handler => handler.UpdateData());

    public void AttemptUnlockBoosters() => UpdateData();

    public void ResetTimeLimitedUsageCounts() => ForAll(handler => handler.ResetTimeLimitedUsagePerLevel());

    public void OnNewLevelStart(BoosterType boosterType, bool willPlayTutorial) => GetBoosterHandler(boosterType).OnNewLevelStart(willPlayTutorial);

    public List<BoosterInventoryHandler> FindTimeToShow() =>
        [.. BoosterHandlersByKind.Values
            .Where(handler => IsBoosterOn(handler.Type) && handler.ShouldShowLimitlessTimeBoosterTutorial())
            .OrderBy(handler => handler.GetBoosterUnlockLevel())];

    public void GiveBoosterInitialInventoryIfPlayerEligible() => ForAll(handler => handler.GiveBoosterInitialInventoryIfPlayerEligible());

    public bool IsBoosterOn(BoosterType boosterType) => boosterType switch
    {
        BoosterType.AddSlot => _config.GetToggle("boosters_magnet_on", false),
        _ => Enum.IsDefined(boosterType),
    };

    public bool IsBoostersPermanentPromotionActive() => _config.GetToggle("vi_boosters_permanent_promotion", false);

    public int GetBoosterDefaultPrice(BoosterType boosterType) =>
        _config.GetClientDefault($"{boosterType.ToString().ToLowerInvariant()}-default-price", 0);

    public bool IsBoosterRewardTimeLimitedRemaining(GiftData giftData) =>
        giftData.giftType is GiftType.Booster or GiftType.LimitedBooster && GetBoosterHandler((BoosterType)giftData.type).IsTimeLimitedRemaining();

    // The player's data and the last configuration stand now.
    private void OnAppLoad()
    {
        UpdateData();
        ForAll(handler => handler.UpdateInitialInventoryClaimedState());
        _nextUpdate = 0;
    }

    private void ForAll(Action<BoosterInventoryHandler> act)
    {
        foreach (var handler in BoosterHandlersByKind.Values)
            act(handler);
    }
}
