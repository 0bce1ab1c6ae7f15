using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Analytics.Conversion;

[RootInstaller]
public sealed class ConversionInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<ConversionRemoteService>().AsInterfacesAndSelf();
        bind.Single<ConversionService>().As<IConversionService, ConversionService>();
    }
}

/// <summary>Keeps the totals by which an installation is valued, and turns prices into US dollars.</summary>
public interface IConversionService
{
    void OnLevel(LevelStatus status);

    /// <param name="revenue">In the store's currency.</param>
    void OnInAppPurchase(double revenue, string currency);

    /// <param name="response">Gets the dollars; is not called when the conversion is off or fails.</param>
    void ConvertCurrency(string currency, double rev, Action<double> response);
}

/// <summary>Asks the backend only where the configuration says so in as many words.</summary>
public sealed class ConversionService : IConversionService, IDisposable
{
    private readonly Subscriptions _subscriptions = new();
    private readonly ConversionData _data = new();
    private readonly IConfigDefaultsService _toggles;
    private readonly Lazy<IConversionRemoteService> _remote;

    public ConversionService(IConfigDefaultsService toggles, Lazy<IConversionRemoteService> remote)
    {
        (_toggles, _remote) = (toggles, remote);
        _data.Init();
        _subscriptions.On<OnSessionChangedSignal>(OnSessionChange);
    }

    public bool DisableConversionValue => _toggles.GetToggleWithDefaultValueTrue("disable_conversion_value");

    public void Dispose() => _subscriptions.Clear();

    public ConversionParameters GetConversionParameters() => _data.Totals;

    public void OnLevel(LevelStatus status)
    {
        _data.AddLevelEvent(status == LevelStatus.Success);
        UpdateConversionValue();
    }

    public void OnInAppPurchase(double revenue, string currency)
    {
        _data.AddPurchase(revenue, currency);
        UpdateConversionValue();
    }

    public void OnSessionChange() => UpdateConversionValue();

    public void ConvertCurrency(string currency, double rev, Action<double> response)
    {
        if (!_toggles.GetToggleWithDefaultValueTrue("disable_convert_currency"))
            _remote.Value.ConvertCurrency(currency, rev, response);
    }

    private void UpdateConversionValue()
    {
        if (!DisableConversionValue)
            _remote.Value.GetAndSetConversionValue(GetConversionParameters());
    }
}
