/*
 * Decides when a helper is locked, free, counted or free for a time. InitializationState reads the
 * toggle, the progress and the stored data and moves on at once; after that, level results, wins,
 * granted time and the seconds tick cause the changes. Amounts and times lie in the handler's
 * data, which the states share through Helper, so a state can be left and entered again without
 * losing them. Entering a state also publishes it to the views.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Kits.StateMachines;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.Recovery;

namespace Oravine.Game.Play.Boosters.PreBoosters.Inventory;

/// <summary>How a helper stands with the player.</summary>
public abstract class PreboosterState(PreboosterInventoryHandler helper, string stateName) : State
{
    /// <summary>As analytics and views know it.</summary>
    public string StateName => stateName;

    protected PreboosterInventoryHandler Helper => helper;

    public override void OnEnter(State? previousState) => helper.ViewData.CurrentState.Value = this;

    /// <summary>Whether it comes along into every level, chosen or not.</summary>
    public virtual bool IsAutomaticActivation() => false;

    public virtual bool CanUse() => false;

    /// <summary>
    /// FreeState and TimeLimitedState keep this empty version, which is why using a helper there
    /// leaves Amount as it is.
    /// </summary>
    public virtual void Use() { }

    /// <summary>
    /// AddTimeLimited has stored the duration before it calls this. Where nothing is overridden, as
    /// in LockedState and FreeState, the time just stays in the data until TimeLimitedState is
    /// entered.
    /// </summary>
    public virtual void OnTimeAdded() { }

    public virtual void OnLevelResult(PreboosterLevelResultKind result) { }
}

/// <summary>Decides at once which of the others holds.</summary>
public sealed class InitializationState(PreboosterInventoryHandler helper) : PreboosterState(helper, Name)
{
    public const string Name = "Initialization";

    public override void OnEnter(State? previousState)
    {
        base.OnEnter(previousState);
        // The toggle comes before all else, so a helper that is off gets no initial inventory.
        // Changing the state does not end this method, hence the return after it.
        if (!Helper.IsOn)
        {
            StateMachine.ChangeStateTo<UnavailableState>();
            return;
        }

        Helper.ViewData.Amount.Value = Helper.Data.Amount;
        // With unlock level 5 and progress 3 the next level is 4, so the helper is locked; with
        // progress 4 it is 5 and the helper opens. Once the initial inventory is claimed it stays
        // open, even if the configured level rises later.
        if (Helper.NextLevel < Helper.UnlockLevel && !Helper.Data.IsInitialInventoryClaimed)
        {
            StateMachine.ChangeStateTo<LockedState>();
            return;
        }

        // Does nothing when claimed before. A claim made here sends no PreboosterUnlockedSignal;
        // that comes from LockedState.OnExit.
        Helper.ClaimInitialInventory();
        if (Helper.NextLevel == Helper.UnlockLevel && !Helper.IsFreeUseConsumed)
            StateMachine.ChangeStateTo<FreeState>();
        else if (Helper.Data.TimeLimitedDuration > TimeSpan.Zero)
            StateMachine.ChangeStateTo<TimeLimitedState>();
        else
            StateMachine.ChangeStateTo<AmountState>();
    }
}

/// <summary>The game does not offer it.</summary>
public sealed class UnavailableState(PreboosterInventoryHandler helper) : PreboosterState(helper, Name)
{
    public const string Name = "Unavailable";
}

/// <summary>A later level brings it.</summary>
public sealed class LockedState(PreboosterInventoryHandler helper, IReadOnlyConfigurationResolver configuration) : PreboosterState(helper, Name)
{
    public const string Name = "Locked";

    public override void OnLevelResult(PreboosterLevelResultKind result)
    {
        // NextLevel already counts the win, since wins are told after the progress has grown. For
        // unlock level 5 it is the win of level 4 that matches.
        if (result == PreboosterLevelResultKind.Win && Helper.NextLevel == Helper.UnlockLevel)
            StateMachine.ChangeStateTo<FreeState>();
    }

    public override void OnExit(State nextState)
    {
        // The claim works once, and its result guards the signal, so an unlock is not reported
        // again for a helper that has its inventory.
        if (!Helper.ClaimInitialInventory())
            return;
        // A missing configuration or a missing table gives null, which is not true either, and so
        // counts as default like a missing key.
        var isDefault = configuration.AdminConfiguration?.GameplayDefaults?.ContainsKey(Helper.Params.UnlockLevelKey) != true;
        SignalBus.Get<PreboosterUnlockedSignal>().Invoke(new(Helper.Params.AnalyticName, Helper.UnlockLevel, isDefault));
    }
}

/// <summary>Costs nothing in the level that brings it, until a level is won.</summary>
public sealed class FreeState(PreboosterInventoryHandler helper) : PreboosterState(helper, Name)
{
    public const string Name = "Free";

    private readonly Subscriptions _subscriptions = new();

    public override void OnEnter(State? previousState)
    {
        base.OnEnter(previousState);
        _subscriptions
            .On<LevelWinParams>(add => EventManager.LevelWinEvent += add, remove => EventManager.LevelWinEvent -= remove, OnLevelWon)
            .On<LevelEntranceDetails>(add => EventManager.LevelInitializeEvent += add, remove => EventManager.LevelInitializeEvent -= remove, OnLevelInitialized);
    }

    public override void OnExit(State nextState)
    {
        // Stored as a preference, so InitializationState does not choose FreeState again while the
        // next level is still the unlock level. A lost attempt does not lead here, and the helper
        // stays free for the next try.
        Helper.IsFreeUseConsumed = true;
        StopListening();
    }

    public override bool CanUse() => true;

    internal void StopListening() => _subscriptions.Clear();

    private void OnLevelInitialized(LevelEntranceDetails details) => SignalBus.Get<PreboosterFreeUsedSignal>().Invoke(Helper.Params.TutorialId);

    // It waits for the level that brings it: a daily puzzle that is won before that offers no helper.
    private void OnLevelWon(LevelWinParams won)
    {
        if (won.GameState == GameState.DAILYQUEST)
            return;
        // Time granted during the free level has waited with activation date 0; TimeLimitedState
        // starts its clock on entry.
        if (Helper.Data.TimeLimitedDuration > TimeSpan.Zero)
            StateMachine.ChangeStateTo<TimeLimitedState>();
        else
            StateMachine.ChangeStateTo<AmountState>();
    }
}

/// <summary>The player has so many of them.</summary>
public sealed class AmountState(PreboosterInventoryHandler helper) : PreboosterState(helper, Name)
{
    public const string Name = "Amount";

    public override bool CanUse() => Helper.Data.Amount > 0;

    public override void Use()
    {
        // Keeps Use from taking the count below zero. At zero the state stays the same and only
        // CanUse turns false.
        if (Helper.Data.Amount <= 0)
            return;
        Helper.AddAmount(-1);
        AttemptExpensesData.AddHelper(Helper.Kind);
    }

    public override void OnTimeAdded() => StateMachine.ChangeStateTo<TimeLimitedState>();
}

/// <summary>Costs nothing while its time runs, also while the game is closed.</summary>
public sealed class TimeLimitedState(PreboosterInventoryHandler helper) : PreboosterState(helper, Name)
{
    public const string Name = "TimeLimited";

    public override void OnEnter(State? previousState)
    {
        // Time that was granted before the helper could be used has waited for this moment.
        var isNew = Helper.Data.TimeLimitedActivationDateMs == 0;
        // The date tells new time from time that already runs, and StartTime overwrites it, so the
        // answer is taken first. Starting before the base call lets those who react to
        // CurrentState find a valid date.
        if (isNew)
            Helper.StartTime();
        base.OnEnter(previousState);
        if (isNew)
        {
            SignalBus.Get<TimeLimitedPreboosterActivated>().Invoke(new(Helper.Params.AnalyticName, (float)Helper.Data.TimeLimitedDuration.TotalSeconds));
            OnTimeAdded();
        }

        // Time goes on while the game is closed: 30 minutes that began 45 minutes ago leave -15,
        // and the helper passes straight on to AmountState.
        OnLogic();
    }

    public override bool IsAutomaticActivation() => true;

    public override bool CanUse() => Helper.Data.TimeLimitedDuration > TimeSpan.Zero;

    /// <summary>
    /// Reports all the time that is left, not what was added: 30 minutes on top of 10 give 2400.
    /// Part seconds are rounded up, and the views' TimeLeft is refreshed on the way.
    /// </summary>
    public override void OnTimeAdded() =>
        SignalBus.Get<PreboosterSpentFromTheInventorySignal>().Invoke(new(Helper.Params.AnalyticName, (int)Math.Ceiling(Helper.UpdateTimeLeft().TotalSeconds)));

    public override void OnLogic()
    {
        if (Helper.UpdateTimeLeft() > TimeSpan.Zero)
            return;
        // The duration must be zero before the change, or the next initialization would take the
        // spent time for time still owned.
        Helper.EndTime();
        StateMachine.ChangeStateTo<AmountState>();
    }
}
