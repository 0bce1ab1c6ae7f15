using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Interface.Widgets;

/// <summary>Belongs to a feature with a currency of its own.</summary>
public interface IDynamicCurrencyData
{
    string DynamicCurrencyName { get; }
}

/// <summary>An icon at which the feature's currency arrives: it says how much has come.</summary>
public sealed class DynamicCurrencyView(LocalizedText? accumulationText = null, ScenarioBase? accumulationItemClaimScenario = null) : IconView
{
    private string? _currencyName;

    public override void Initialize(IIconData data)
    {
        if (data is not IDynamicCurrencyData { DynamicCurrencyName: var currencyName })
            return;
        // Icons are brought up to date by being initialised again.
        if (_currencyName == null)
            SignalBus.Get<DynamicCurrencyCollectionSignal>().Subscribe(OnCollection);
        _currencyName = currencyName;
        base.Initialize(data);
    }

    protected override void OnDestroy() => SignalBus.Get<DynamicCurrencyCollectionSignal>().Unsubscribe(OnCollection);

    private void OnCollection(DynamicCurrencyCollectionPayload collection)
    {
        if (collection.CurrencyName == _currencyName)
            ShowArrival(collection.Amount).Forget();
    }

    private async Task ShowArrival(int amount)
    {
        accumulationText?.SetLocalization(accumulationText.LocalizedKey, "+{0}", amount);
        await accumulationItemClaimScenario.ExecuteCommandsSafe();
        SignalBus.Get<DynamicCurrencyCollectedSignal>().Invoke(new(_currencyName!, amount));
    }
}
