using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.PlayerData.Currencies.Refill;

namespace Oravine.Game.Interface.Widgets;

/// <summary>Shows how much of an event's currency comes next, and when. It waits until the event lets it refill.</summary>
public sealed class RefillHolderView(string currencyName, ITextHolder refillAmountText, TimerView refillTimerView) : Component
{
    private ICurrencyRefillService? _service;
    private IRefillTimerDataProvider? _refill;

    /// <summary>So much has come.</summary>
    public event Action<int>? OnRefill;

    public event Action? OnInitialized;

    /// <summary>Played when a refill is due some time, and when none is.</summary>
    public ScenarioBase? RefillHolderOnScenario { get; init; }

    public ScenarioBase? RefillHolderOffScenario { get; init; }

    protected override void OnCreate()
    {
        _service = QiroApplication.RootContainer.Resolve<ICurrencyRefillService>();
        if (_service.TryGetCurrencyRefillHandler(currencyName, out var handler))
            Initialize(handler);
        else
            _service.HandlerRegistered += OnHandlerRegistered;
    }

    protected override void OnDestroy()
    {
        SignalBus.Get<CurrencyRefilledSignal>().Unsubscribe(OnRefilled);
        if (_refill != null)
            _refill.IsRefilling.OnValueChanged -= ShowState;
        if (_service != null)
            _service.HandlerRegistered -= OnHandlerRegistered;
    }

    private void OnHandlerRegistered(string name, ICurrencyRefillHandler handler)
    {
        if (name != currencyName)
            return;
        _service!.HandlerRegistered -= OnHandlerRegistered;
        Initialize(handler);
    }

    private void Initialize(ICurrencyRefillHandler handler)
    {
        _refill = handler.RefillTimerDataProvider;
        SignalBus.Get<CurrencyRefilledSignal>().Subscribe(OnRefilled);
        refillAmountText.Text = $"{_refill.RefillAmount}";
        refillTimerView.BindTimer(_refill.TimeUntilRefill);
        ShowState(_refill.IsRefilling.Value);
        _refill.IsRefilling.OnValueChanged += ShowState;
        OnInitialized?.Invoke();
    }

    private void ShowState(bool isRefilling) => (isRefilling ? RefillHolderOnScenario : RefillHolderOffScenario).ExecuteSafe();

    private void OnRefilled(string name, int amount)
    {
        if (name == currencyName)
            OnRefill?.Invoke(amount);
    }
}
