using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Economy.Store;

/// <summary>Takes a player whose coins don't suffice to the store.</summary>
public sealed class OutOfCoinsStoreCommand(OpenStoreReason openStoreReason) : ICommand
{
    private const SequenceKind Queued = SequenceKind.Lobby | SequenceKind.Level;

    private readonly Subscriptions _subscriptions = new();
    private bool _isPlayerPurchaseInStore;
    private int _visitsBefore;

    /// <summary>Raised when it turns out that this opens no store.</summary>
    public event Action? Refused;

    public void Execute()
    {
        var game = QiroApplication.RootContainer;
        var sequencer = game.Resolve<IActionSequencerService>();
        _visitsBefore = StoreDoor.Current.Visits;
        if (UIContainer.Instance?.IsStoreActive() != false)
        {
            Refused?.Invoke();
        }
        else if (sequencer.IsLayeringEnabled)
        {
            Queue(new ShowOutOfCoinsStoreGameAction(OpenStore, OnStoreClosed, sequencer.GetLayer(ActionCluster.Store)));
        }
        else if ((sequencer.ActiveSequenceKind & Queued) == 0)
        {
            // A page of its own may wait for the store, which would wait for the page.
            OpenStore(OnStoreClosed);
        }
        else
        {
            Queue(new RunCallbackGameAction(0, () => OpenStore(OnStoreClosed)));
        }

        void Queue(GameAction action)
        {
            action.Cancelled += _ => Refused?.Invoke();
            sequencer.AddAction(Queued, action);
        }
    }

    private bool OpenStore(Action onClosed)
    {
        // A visit that came while this one waited for its turn has answered the need.
        if (StoreDoor.Current.Visits != _visitsBefore || !StoreDoor.Current.Open(new(openStoreReason, onClosed)))
        {
            Refused?.Invoke();
            return false;
        }

        _subscriptions.On<StorePurchaseClaimedSignal>(() => _isPlayerPurchaseInStore = true);
        return true;
    }

    private void OnStoreClosed()
    {
        _subscriptions.Clear();
        SignalBus.Get<CloseStoreSignal>().Invoke();
        if (!_isPlayerPurchaseInStore)
            SignalBus.Get<OutOfCoinsSignal>().Invoke();
    }
}

/// <summary>Runs for as long as the store that it has opened stands.</summary>
/// <param name="openStore">Takes what to call at the close, and says whether it opened anything.</param>
public sealed class ShowOutOfCoinsStoreGameAction(Func<Action, bool> openStore, Action onStoreClosed, Layer layer) : GameAction(0)
{
    public override Layer Layer => layer;

    public override void Run()
    {
        base.Run();
        var isOpen = false;
        try
        {
            isOpen = !IsOver && openStore(HandleStoreClosed);
        }
        finally
        {
            if (!isOpen && !IsOver)
                Complete();
        }
    }

    public void HandleStoreClosed()
    {
        onStoreClosed();
        if (!IsOver)
            Complete();
    }
}

/// <summary>Leads to the store when a promotion's offer costs more coins than the player has.</summary>
public sealed class PromotionOutOfCoinsStoreOpenService : IListener
{
    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<PromotionViewOfferPurchaseFailedOutOfCoinsSignal>(), OnOutOfCoins);

    private static void OnOutOfCoins(PromotionViewOfferPurchasedFailedOutOfCoinsPayload failed)
    {
        if (!failed.ShouldClose)
            return;

        var reason = Enum.TryParse<OpenStoreReason>($"{failed.SubType}Prebooster", ignoreCase: true, out var named) ? named : OpenStoreReason.PromotionsOutOfCoins;
        new OutOfCoinsStoreCommand(reason).Execute();
    }
}
