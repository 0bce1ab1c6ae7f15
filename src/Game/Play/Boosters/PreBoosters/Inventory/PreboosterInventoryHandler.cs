using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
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
    private readonly ISaveLoadData<PreboosterModel> _model;

    public PreboosterInventoryHandler(
        PreboosterInventoryParams parameters, IConfigDefaultsService config, IPlayerProgress progress, ITimeProvider time,
        ISaveLoadData<PreboosterModel> model, IReadOnlyConfigurationResolver configuration, Container container)
    {
        (Params, _config, _progress, _time, _model) = (parameters, config, progress, time, model);
        _states = new(container);
        var unavailable = new UnavailableState(this);
        foreach (var state in (PreboosterState[])
            [new InitializationState(this), unavailable, new LockedState(this, configuration), new FreeState(this), new AmountState(this), new TimeLimitedState(this)])
            _states.AddState(state);
        // Until the player's data and the configuration are there, nothing is known of it.
        _states.Initialize(unavailable);
    }

    public PreboosterInventoryParams Params { get; }

    public PreBoosterKind Kind => Params.Kind;

    public PreboosterInventoryViewData ViewData { get; } = new();

    public PreboosterState State => _states.CurrentState!;

    /// <summary>The first level into which it can be taken along. It is free there.</summary>
    public int UnlockLevel => _config.GetClientDefault(Params.UnlockLevelKey, PreboosterConfig.GetDefaultUnlockLevelByKey(Params.UnlockLevelKey));

    internal bool IsOn => _config.GetToggle(Params.FeatureToggleKey, false);

    internal int NextLevel => _progress.GetProgress() + 1;

    internal PreboosterInventoryData Data => Params.InventoryDataGetter();

    internal bool IsFreeUseConsumed
    {
        get => Preferences.Current.GetBool(FreeUseKeyOf(Params.TutorialId));
        set => Preferences.Current.Set(FreeUseKeyOf(Params.TutorialId), value);
    }

    /// <summary>The preference that says whether a helper's free use is gone.</summary>
    public static string FreeUseKeyOf(string tutorialId) => $"free_consumed_{tutorialId}";

    /// <summary>Whether it can be taken along now without buying one.</summary>
    public bool CanUse() => State.CanUse();

    /// <summary>Takes one of those that are counted.</summary>
    public void Use() => State.Use();

    public void AddAmount(int amount) => SetAmount(Data.Amount + amount);

    public void SetAmount(int amount)
    {
        Data.Amount = amount;
        ViewData.Amount.Value = Data.Amount;
        Save();
    }

    /// <summary>Makes it free for so long. Where it can't be taken along yet, the time waits.</summary>
    public void AddTimeLimited(TimeSpan duration)
    {
        if (Data.TimeLimitedDuration == TimeSpan.Zero)
            Data.TimeLimitedActivationDateMs = 0;
        else if (Data.TimeLimitedActivationDateMs > 0 && UpdateTimeLeft() <= TimeSpan.Zero)
            // Earlier time has run out, and nobody has noticed yet.
            (Data.TimeLimitedDuration, Data.TimeLimitedActivationDateMs) = (TimeSpan.Zero, _time.ServerTimeInMilliseconds);
        Data.TimeLimitedDuration += duration;
        Save();
        State.OnTimeAdded();
    }

    public void OnLevelResult(PreboosterLevelResultKind result) => State.OnLevelResult(result);

    public void EverySecondUpdate() => State.OnLogic();

    /// <summary>Sees anew how it stands.</summary>
    public void Reinitialize() => _states.ChangeStateTo<InitializationState>();

    /// <summary>Stops listening to levels.</summary>
    internal void Deinitialize() => (State as FreeState)?.StopListening();

    /// <summary>Hands out what belongs to the helper from the level on that brings it; false when that was done before.</summary>
    internal bool ClaimInitialInventory()
    {
        if (Data.IsInitialInventoryClaimed)
            return false;
        Data.IsInitialInventoryClaimed = true;
        AddAmount(_config.GetClientDefault(Params.InitialInventoryKey, 0));
        return true;
    }

    internal void StartTime()
    {
        Data.TimeLimitedActivationDateMs = _time.ServerTimeInMilliseconds;
        Save();
    }

    internal void EndTime()
    {
        Data.TimeLimitedDuration = TimeSpan.Zero;
        Save();
    }

    internal TimeSpan UpdateTimeLeft() => ViewData.TimeLeft.Value =
        Data.TimeLimitedDuration + TimeSpan.FromMilliseconds(Data.TimeLimitedActivationDateMs - _time.ServerTimeInMilliseconds);

    private void Save() => _model.Save(_model.Load());
}
