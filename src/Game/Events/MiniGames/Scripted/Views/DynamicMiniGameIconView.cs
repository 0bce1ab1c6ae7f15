/*
 * Binds the icon's view tree to the game's host and keeps its badge and currency text up to date.
 * Initialize checks the data, binds the script, then subscribes to the currency signals and the
 * host's badge changes. Signal handlers refresh the text, and clicks pass only while the host is
 * usable. OnDestroy detaches the script, ends the subscriptions and announces currency that was
 * still queued.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.MiniGames.Icons;
using Oravine.Game.Events.MiniGames.Scripted.Runtime;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.MiniGames.Scripted.Views;

/// <summary>The icon of a scripted game. The script sets its marks; a game that has failed or ended does not open.</summary>
public sealed class DynamicMiniGameIconView : MiniGameIconViewController
{
    private readonly Subscriptions _signals = new();
    private DynamicMiniGameBehaviour _script = null!;
    private DynamicMiniGameViewData? _view;

    public Label? CurrencyText { get; init; }

    public override void Initialize(IIconData data)
    {
        base.Initialize(data);
        // Both fields are assigned together, only after the behaviour has been found. OnDestroy
        // can thus rely on _script whenever _view is set, even if binding fails below.
        if (data is not MiniGameIconViewData { MiniGameViewData: DynamicMiniGameViewData { Host: { } host } view })
            throw new ArgumentException("Expected DynamicMiniGame mini-game icon data.");
        (_view, _script) = (view, Get<DynamicMiniGameBehaviour>() ?? throw new InvalidOperationException("Icon requires DynamicMiniGameBehaviour."));
        try
        {
            _script.BindTree(host);
        }
        catch (Exception e)
        {
            host.ReportError(ScriptRuntime.Describe(e));
            throw;
        }

        // Cleared first, so that a second Initialize does not handle every signal twice.
        _signals.Clear();
        _signals.On(SignalBus.Get<MiniGameCurrencyCollectedSignal>(), data.Id, collected => OnCollected(collected.Amount))
            .On(SignalBus.Get<DynamicCurrencyInventoryUpdatedSignal>(), OnCurrencyUpdated)
            .On(SignalBus.Get<MiniGameDynamicCurrencySpentSignal>(), _ => SetCurrencyText());
        // Removing a handler that is not there does nothing; removing it first keeps a repeated
        // Initialize on the same host from adding it twice.
        host.BadgeChanged -= SetBadge;
        host.BadgeChanged += SetBadge;
        // The event tells only of changes, so the present state is applied by hand.
        SetBadge(host.BadgeAttention, host.BadgeRewards);
        SetCurrencyText();
    }

    public override async Task Show()
    {
        await base.Show();
        // Sent only once the base class has finished showing the icon.
        _script.Shown();
    }

    public override void OnClickOnline()
    {
        if (_view?.Host is { HasFailed: false, IsDisposed: false, IsExpired: false })
            base.OnClickOnline();
    }

    protected override void OnDestroy()
    {
        // The finally block also runs on the early return and when detaching throws, so the
        // signals are dropped and the base class cleans up in each case.
        try
        {
            if (_view is not { } view)
                return;
            _script.DetachTree();
            view.Host?.BadgeChanged -= SetBadge;

            // Nobody will show the rest arriving any more.
            if (view.Currency is { CurrencyQueue: > 0 } currency)
                OnCollected(currency.CurrencyQueue);
        }
        finally
        {
            _signals.Clear();
            base.OnDestroy();
        }
    }

    /// <summary>
    /// Attention and rewards switch separate indicators: with false and 2, the first goes off and
    /// the claim indicator goes on. At 0 rewards the claim indicator goes off.
    /// </summary>
    private void SetBadge(bool attention, int rewards)
    {
        UnclaimedRewardsText?.Text = $"{rewards}";
        (attention ? IndicatorOnScenario : IndicatorOffScenario)?.Execute();
        (rewards >= 1 ? ClaimIndicatorOnScenario : ClaimIndicatorOffScenario)?.Execute();
    }

    private void OnCollected(int amount)
    {
        if (_view?.Currency?.DynamicCurrencyName is { } name)
            SignalBus.Get<DynamicCurrencyCollectedSignal>().Invoke(new(name, amount));
        SetCurrencyText();
    }

    private void OnCurrencyUpdated(DynamicInventoryUpdatedPayload payload)
    {
        if (payload.CurrencyName == _view?.Currency?.DynamicCurrencyName)
            SetCurrencyText();
    }

    // What is still on its way does not count yet.
    private void SetCurrencyText()
    {
        // An amount of 120 with 30 queued shows 90. If the queue exceeds the amount, 0 is shown
        // instead of a negative number.
        if (_view?.Currency is { } currency)
            CurrencyText?.Text = $"{Math.Max(0, currency.CurrencyAmount - currency.CurrencyQueue)}";
    }
}
