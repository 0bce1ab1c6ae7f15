using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.StateMachines;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Boosters.PreBoosters.Inventory;

/// <summary>What views show of a helper.</summary>
public sealed class PreboosterInventoryViewData
{
    public BindableProperty<PreboosterState> CurrentState { get; } = new();

    /// <summary>Zero or less while no time runs.</summary>
    public BindableProperty<TimeSpan> TimeLeft { get; } = new();

    public BindableProperty<int> Amount { get; } = new();
}

/// <summary>
/// One helper of the player: how many there are, and how long it is free. Its states decide what can be done with it. The
/// lock is never stored.
/// </summary>
public sealed class PreboosterInventoryHandler
{
    private readonly StateMachine<PreboosterState> _states;
    private readonly IConfigDefaultsService _config;
    private readonly IPlayerProgress _progress;
    private readonly ITimeProvider _time;
    private readonly string _name;

    public PreboosterInventoryHandler(PreBoosterKind kind, IConfigDefaultsService config, IPlayerProgress progress, ITimeProvider time, Container container)
    {
        (Kind, _name, _config, _progress, _time) = (kind, kind.ToString().ToLowerInvariant(), config, progress, time);
        _states = new(container);
        var unavailable = new UnavailableState(this);
        foreach (var state in (PreboosterState[])
            [new InitializationState(this), unavailable, new LockedState(this), new FreeState(this), new AmountState(this), new TimeLimitedState(this)])
            _states.AddState(state);
        // Until the player's data and the configuration are there, nothing is known of it.
        _states.Initialize(unavailable);
    }

    public PreBoosterKind Kind { get; }

    public PreboosterInventoryViewData ViewData { get; } = new();

    public PreboosterState State => _states.CurrentState!;

    /// <summary>The first level into which it can be taken along. It is free there.</summary>
    public int UnlockLevel => _config.GetClientDefault($"prebooster_{_name}_unlock_level", Kind switch
    {
        PreBoosterKind.Bomb => 5,
        PreBoosterKind.Joker => 6,
        _ => 7,
    });

    internal bool IsOn => _config.GetToggle($"prebooster_{_name}", false);

    internal int NextLevel => _progress.GetProgress() + 1;

    // A cloud save may put another model in the place of the one before.
    internal PreboosterInventoryData Data => NewPreboosterData.Instance.model.InventoryData[Kind];

    internal bool IsFreeUseConsumed
    {
        get => Preferences.Current.GetBool($"free_consumed_{_name}");
        set => Preferences.Current.Set($"free_consumed_{_name}", value);
    }

    /// <summary>Whether it can be taken along now without buying one.</summary>
    public bool CanUse() => State.CanUse();

    /// <summary>Takes one of those that are counted.</summary>
    public void Use() => State.Use();

    public void AddAmount(int amount) => SetAmount(Data.Amount + amount);

    public void SetAmount(int amount)
    {
        Data.Amount = amount;
        ViewData.Amount.Value = Data.Amount;
        NewPreboosterData.SaveData();
    }

    /// <summary>Makes it free for so long. Where it can't be taken along yet, the time waits.</summary>
    public void AddTimeLimited(TimeSpan duration)
    {
        if (Data.TimeLimitedDuration == TimeSpan.Zero)
            Data.TimeLimitedActivationDateMs = 0;
        Data.TimeLimitedDuration += duration;
        NewPreboosterData.SaveData();
        State.OnTimeAdded();
    }

    public void OnLevelWon() => State.OnLevelWon();

    public void EverySecondUpdate() => State.OnLogic();

    /// <summary>Sees anew how it stands.</summary>
    public void Reinitialize() => _states.ChangeStateTo<InitializationState>();

    /// <summary>Hands out what belongs to the helper from the level on that brings it, once.</summary>
    internal void ClaimInitialInventory()
    {
        if (Data.IsInitialInventoryClaimed)
            return;
        Data.IsInitialInventoryClaimed = true;
        AddAmount(_config.GetClientDefault($"prebooster_{_name}_initial_inventory", 0));
    }

    internal void StartTime()
    {
        Data.TimeLimitedActivationDateMs = _time.ServerTimeInMilliseconds;
        NewPreboosterData.SaveData();
    }

    internal void EndTime()
    {
        Data.TimeLimitedDuration = TimeSpan.Zero;
        NewPreboosterData.SaveData();
    }

    internal TimeSpan UpdateTimeLeft() => ViewData.TimeLeft.Value =
        Data.TimeLimitedDuration + TimeSpan.FromMilliseconds(Data.TimeLimitedActivationDateMs - _time.ServerTimeInMilliseconds);
}
