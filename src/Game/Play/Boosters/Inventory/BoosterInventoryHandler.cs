using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Boosters.Inventory;

/// <summary>Which booster a handler keeps, and the keys under which it is configured.</summary>
/// <param name="TimeLimitedUsageCountPerLevel">The free uses in each level while its time runs.</param>
public sealed record BoosterInventoryParams(BoosterType Type, int TimeLimitedUsageCountPerLevel, string BoosterUnlockLevelKey, string BoosterInitialValueKey);

/// <summary>
/// One booster of the player: how many there are, how long it is free, and what follows from that, from the player's
/// progress and from the configuration. The lock is never stored.
/// </summary>
public sealed class BoosterInventoryHandler(
    BoosterInventoryParams parameters, IConfigDefaultsService config, ISaveLoadData<BoosterModel> model, ITimeProvider time, ILogger logger,
    IPlayerProgress progress, IGameStateManager gameState)
{
    private int _timedUsesLeft;

    public BoosterType Type => parameters.Type;

    public BoosterViewData BoosterViewData { get; } = new();

    public BindableProperty<BoosterStateKind> State => BoosterViewData.State;

    public BindableProperty<TimeSpan> TimeLeft => BoosterViewData.TimeLeft;

    // The configuration or a cloud save may put another model in the place of the one before.
    private GenericBoosterInventoryData Data => model.Load().InventoryData[Type];

    /// <summary>How long it is free from now on: the time that runs, and what waits for it to end.</summary>
    public TimeSpan FreeTime => (TimeLeft.Value > TimeSpan.Zero ? TimeLeft.Value : TimeSpan.Zero) + Data.TimeLimitedInventory;

    /// <summary>Sees how the booster stands now, and lets a timer go on or end that has run out.</summary>
    public void UpdateData()
    {
        UpdateTimeLeft();
        if (TimeLeft.Value <= TimeSpan.Zero)
            UpdateTimeLimited();
        UpdateState();
        BoosterViewData.Amount.Value = Data.Amount;
    }

    public void Add(int amount)
    {
        Set(Data.Amount + amount);
        UpdateState();
    }

    public void Set(int value)
    {
        BoosterViewData.Amount.Value = Data.Amount = value;
        Save();
    }

    /// <summary>Makes the booster free once in each level for so long. Before it is unlocked, the time only waits.</summary>
    public void AddTimeLimited(TimeSpan duration)
    {
        _timedUsesLeft = parameters.TimeLimitedUsageCountPerLevel;
        UpdateData();

        var (wasShownSoon, isUnlocked) = (TutorialWillBeShown(), IsPassedTutorialLevel());
        Data.TutorialShowKind = isUnlocked ? TutorialShowKind.WillBeShown : TutorialShowKind.WillBeShownFirstTime;
        if (isUnlocked)
        {
            SignalBus.Get<LimitedTimeBoosterActivatedSignal>().Invoke(new(this, (int)duration.TotalSeconds));
            if (Data.TimeLimitedDuration == TimeSpan.Zero)
                Data.TimeLimitedActivationDateMs = time.ServerTimeInMilliseconds;
        }

        // Time that comes while the player watches a timer run begins when that one ends.
        if (isUnlocked && (wasShownSoon || State.Value != BoosterStateKind.TimeLimited))
            Data.TimeLimitedDuration += duration;
        else
            Data.TimeLimitedInventory += duration;
        UpdateTimeLeft();
        Save();
        if (isUnlocked)
            SignalBus.Get<LimitedTimeBoosterReadyToUserSignal>().Invoke();
    }

    /// <summary>The player was shown that the booster is free; time that waited for it starts now.</summary>
    public void ShowLimitedTimeTutorial()
    {
        if (Data.TutorialShowKind == TutorialShowKind.WillBeShownFirstTime)
        {
            Data.TimeLimitedActivationDateMs = time.ServerTimeInMilliseconds;
            SignalBus.Get<LimitedTimeBoosterActivatedSignal>().Invoke(new(this, (int)Data.TimeLimitedInventory.TotalSeconds));
        }

        Data.TutorialShowKind = TutorialShowKind.Shown;
        ConvertInventoryTimeBoosterToReal();
        UpdateData();
    }

    /// <summary>Whether one can be used now without paying.</summary>
    public bool CanUse()
    {
        switch (State.Value)
        {
            case BoosterStateKind.Locked:
                return false;
            case BoosterStateKind.Amount:
                return Data.Amount > 0;
            case BoosterStateKind.TimeLimited or BoosterStateKind.WithPrice:
                return CanUseTimed();
            case BoosterStateKind.FreeForTutorial:
                return true;
            case BoosterStateKind.None:
                logger.Error("Booster Kind is never expected to be None.", ErrorTags.Global);
                return false;
            default:
                logger.Error($"Unhandled booster kind: {State.Value}", ErrorTags.Global);
                return false;
        }
    }

    /// <summary>The running time still gives a free use in this level.</summary>
    public bool CanUseTimed() => _timedUsesLeft > 0;

    public bool CanPurchaseBooster() => State.Value == BoosterStateKind.WithPrice && !CanUseTimed();

    /// <summary>Takes one use: the level's free one first.</summary>
    public void Use()
    {
        if (CanUseTimed())
            UseTimed();
        else if (State.Value == BoosterStateKind.FreeForTutorial)
            SignalBus.Get<BoosterTutorialFreeUsedSignal>().Invoke(Type);
        else if (State.Value == BoosterStateKind.Amount)
            UseOwned();
        Save();
        UpdateData();
    }

    /// <summary>A new attempt begins.</summary>
    public void ResetTimeLimitedUsagePerLevel() => SetTimedUse(TimeLeft.Value > TimeSpan.Zero);

    public void OnNewLevelStart(bool willPlayTutorial) =>
        SetTimedUse(willPlayTutorial || State.Value == BoosterStateKind.TimeLimited || TimeLeft.Value > TimeSpan.Zero);

    public void SetEnableToUseTimed() => SetTimedUse(true);

    public void SetDisableToUseTimed() => SetTimedUse(false);

    /// <summary>Gives a restored level the free use that it had, also when the time ran out meanwhile. The timer stays as it is.</summary>
    public void UpdateTimeLimitedStateImmediate(bool value) => SetTimedUse(value);

    /// <summary>Hands out what belongs to the booster, once, in the level after the one that introduced it.</summary>
    public void GiveBoosterInitialInventoryIfPlayerEligible()
    {
        if (!IsBoosterImprovementsActive() || Data.HasPlayerClaimInitialInventory || progress.GetProgress() != GetBoosterUnlockLevel())
            return;
        Data.HasPlayerClaimInitialInventory = true;
        Add(GetBoosterInitialValue());
    }

    /// <summary>
    /// A player who came further than the booster's level before the game starts gets no starting gift any more. Who closed
    /// the game right after that level still has the gift to come.
    /// </summary>
    public void UpdateInitialInventoryClaimedState()
    {
        if (!IsBoosterImprovementsActive() || Data.HasPlayerClaimInitialInventory || progress.GetProgress() <= GetBoosterUnlockLevel())
            return;
        Data.HasPlayerClaimInitialInventory = true;
        Save();
    }

    public bool IsBoosterImprovementsActive() => config.GetToggle(BoosterInventoryService.BoosterImprovementsOnToggleKey, false);

    /// <summary>Time was granted that the player has not been shown yet.</summary>
    public bool TutorialWillBeShown() => Data.TutorialShowKind is TutorialShowKind.WillBeShownFirstTime or TutorialShowKind.WillBeShown;

    /// <summary>Time was granted before the booster was unlocked, and begins only when the player is shown it.</summary>
    public bool IsTimeHeldBack => Data.TutorialShowKind == TutorialShowKind.WillBeShownFirstTime;

    public bool ShouldShowLimitlessTimeBoosterTutorial() =>
        State.Value is not (BoosterStateKind.Locked or BoosterStateKind.FreeForTutorial) && TutorialWillBeShown();

    /// <summary>The time that is to be shown does not run before.</summary>
    public bool ShouldStopTimerWhileTutorialPlaying() => Data.TimeLimitedInventory != TimeSpan.Zero;

    public bool IsTimeLimitedRemaining() => Data.TimeLimitedDuration != TimeSpan.Zero || Data.TimeLimitedInventory != TimeSpan.Zero;

    public bool IsBoosterUnlockedAndTimeLimited() => (IsTutorialLevel() || IsPassedTutorialLevel()) && IsTimeLimitedRemaining();

    /// <summary>The level being played introduces the booster.</summary>
    public bool IsTutorialLevel() => GetBoosterUnlockLevel() == progress.GetProgress() + 1 && gameState.GameState == GameState.NORMALSEQUENCE;

    public bool IsPassedTutorialLevel() => GetBoosterUnlockLevel() < progress.GetProgress() + 1;

    public int GetBoosterUnlockLevel() => config.GetClientDefault(parameters.BoosterUnlockLevelKey, 0);

    public int GetBoosterInitialValue() => config.GetClientDefault(parameters.BoosterInitialValueKey, 0);

    private void Save() => model.Save(model.Load());

    private void SetTimedUse(bool isAllowed)
    {
        _timedUsesLeft = isAllowed ? parameters.TimeLimitedUsageCountPerLevel : 0;
        UpdateData();
    }

    private void UseTimed()
    {
        _timedUsesLeft--;
        State.Value = BoosterStateKind.Amount;
        SignalBus.Get<LimitedTimeBoosterSpentSignal>().Invoke(new(this));
        SignalBus.Get<LimitedTimeFreeBoosterUsedSignal>().Invoke(new(this, (int)TimeLeft.Value.TotalSeconds));
    }

    private void UseOwned()
    {
        if (Data.Amount < 1)
            logger.Error("A booster is used when the amount is 0!", ErrorTags.Global);
        SignalBus.Get<BoosterSpentSignal>().Invoke(new(this));
        BoosterViewData.Amount.Value = Data.Amount = Math.Max(0, Data.Amount - 1);
    }

    private void UpdateTimeLeft() => TimeLeft.Value =
        Data.TimeLimitedDuration + TimeSpan.FromMilliseconds(Data.TimeLimitedActivationDateMs - time.ServerTimeInMilliseconds);

    private void UpdateTimeLimited()
    {
        if (Data.TimeLimitedInventory != TimeSpan.Zero && Data.TutorialShowKind != TutorialShowKind.WillBeShownFirstTime)
        {
            ConvertInventoryTimeBoosterToReal();
            if (TimeLeft.Value > TimeSpan.Zero)
                return;
        }

        if (Data.TimeLimitedDuration == TimeSpan.Zero)
            return;
        Data.TimeLimitedDuration = TimeSpan.Zero;
        if (Data.TimeLimitedInventory == TimeSpan.Zero)
            Data.TutorialShowKind = TutorialShowKind.Shown;
        Save();
    }

    // It goes on from where the running time ends.
    private void ConvertInventoryTimeBoosterToReal()
    {
        Data.TimeLimitedDuration += Data.TimeLimitedInventory;
        Data.TimeLimitedInventory = TimeSpan.Zero;
        UpdateTimeLeft();
        Save();
    }

    private void UpdateState()
    {
        var state = Evaluate();
        if (State.Value != state)
            State.Value = state;
    }

    private BoosterStateKind Evaluate() => this switch
    {
        _ when IsTutorialLevel() && IsBoosterImprovementsActive() => BoosterStateKind.FreeForTutorial,
        _ when !IsPassedTutorialLevel() && !IsTutorialLevel() => BoosterStateKind.Locked,
        _ when ShouldStateBeTimeLimited() => BoosterStateKind.TimeLimited,
        _ => Data.Amount < 1 ? BoosterStateKind.WithPrice : BoosterStateKind.Amount,
    };

    private bool ShouldStateBeTimeLimited() => CanUseTimed() && TimeLeft.Value > TimeSpan.Zero && Data.TimeLimitedInventory == TimeSpan.Zero;
}
