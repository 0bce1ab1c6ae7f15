using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.Expedition.World;

/// <summary>The base of those who work with the expedition's controls: knows them, and hears when they are locked.</summary>
public abstract class ExpeditionUiController : IDisposable
{
    protected ExpeditionUiController() => Subscriptions
        .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionUiHolder>>(), UpdateHolder)
        .On(SignalBus.Get<ExpeditionUiLockStateSignal>(), isLocked =>
        {
            IsUiLocked = isLocked;
            UpdateLockUiState(isLocked);
        });

    /// <summary>None before a run has shown them, and after it.</summary>
    protected ExpeditionUiHolder? UiHolder
    {
        get => field.Exists() ? field : null;
        private set;
    }

    protected Subscriptions Subscriptions { get; } = new();

    protected bool IsUiLocked { get; private set; }

    public void Dispose()
    {
        Subscriptions.Dispose();
        GC.SuppressFinalize(this);
    }

    protected virtual void UpdateLockUiState(bool isLocked)
    {
    }

    protected virtual void HolderWasUpdated()
    {
    }

    private void UpdateHolder(ExpeditionUiHolder holder)
    {
        UiHolder = holder;
        HolderWasUpdated();
    }
}
