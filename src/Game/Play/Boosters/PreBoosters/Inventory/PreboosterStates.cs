using Oravine.Game.Base.Kits.StateMachines;

namespace Oravine.Game.Play.Boosters.PreBoosters.Inventory;

/// <summary>How a helper stands with the player.</summary>
public abstract class PreboosterState(PreboosterInventoryHandler helper) : State
{
    /// <summary>It comes along into every level, chosen or not.</summary>
    public virtual bool IsAutomaticActivation => false;

    protected PreboosterInventoryHandler Helper => helper;

    public override void OnEnter(State? previousState) => helper.ViewData.CurrentState.Value = this;

    public virtual bool CanUse() => false;

    public virtual void Use() { }

    public virtual void OnTimeAdded() { }

    /// <summary>The player's progress has grown already.</summary>
    public virtual void OnLevelWon() { }
}

/// <summary>Decides at once which of the others holds.</summary>
public sealed class InitializationState(PreboosterInventoryHandler helper) : PreboosterState(helper)
{
    public override void OnEnter(State? previousState)
    {
        base.OnEnter(previousState);
        if (!Helper.IsOn)
        {
            StateMachine.ChangeStateTo<UnavailableState>();
            return;
        }

        Helper.ViewData.Amount.Value = Helper.Data.Amount;
        if (Helper.NextLevel < Helper.UnlockLevel && !Helper.Data.IsInitialInventoryClaimed)
        {
            StateMachine.ChangeStateTo<LockedState>();
            return;
        }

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
public sealed class UnavailableState(PreboosterInventoryHandler helper) : PreboosterState(helper);

/// <summary>A later level brings it.</summary>
public sealed class LockedState(PreboosterInventoryHandler helper) : PreboosterState(helper)
{
    public override void OnLevelWon()
    {
        if (Helper.NextLevel >= Helper.UnlockLevel)
            StateMachine.ChangeStateTo<InitializationState>();
    }
}

/// <summary>Costs nothing in the level that brings it, until that one is won.</summary>
public sealed class FreeState(PreboosterInventoryHandler helper) : PreboosterState(helper)
{
    public override bool CanUse() => true;

    public override void OnLevelWon()
    {
        Helper.IsFreeUseConsumed = true;
        StateMachine.ChangeStateTo<InitializationState>();
    }
}

/// <summary>The player has so many of them.</summary>
public sealed class AmountState(PreboosterInventoryHandler helper) : PreboosterState(helper)
{
    public override bool CanUse() => Helper.Data.Amount > 0;

    public override void Use() => Helper.SetAmount(Math.Max(0, Helper.Data.Amount - 1));

    public override void OnTimeAdded() => StateMachine.ChangeStateTo<TimeLimitedState>();
}

/// <summary>Costs nothing while its time runs, also while the game is closed.</summary>
public sealed class TimeLimitedState(PreboosterInventoryHandler helper) : PreboosterState(helper)
{
    public override bool IsAutomaticActivation => true;

    public override void OnEnter(State? previousState)
    {
        // Time that was granted before the helper could be used has waited for this moment.
        if (Helper.Data.TimeLimitedActivationDateMs == 0)
            Helper.StartTime();
        base.OnEnter(previousState);
        OnLogic();
    }

    public override bool CanUse() => Helper.Data.TimeLimitedDuration > TimeSpan.Zero;

    public override void OnTimeAdded() => Helper.UpdateTimeLeft();

    public override void OnLogic()
    {
        if (Helper.UpdateTimeLeft() > TimeSpan.Zero)
            return;
        Helper.EndTime();
        StateMachine.ChangeStateTo<AmountState>();
    }
}
