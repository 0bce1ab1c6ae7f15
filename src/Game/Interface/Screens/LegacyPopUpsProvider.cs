using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Interface.Screens;

public interface ILegacyPopUpsProvider
{
    /// <summary>Closes every open pop-up.</summary>
    Task CloseAllLegacyPopUps();
}

/// <summary>Remembers which pop-ups are open.</summary>
public sealed class LegacyPopUpsProvider : ILegacyPopUpsProvider, IService
{
    private readonly List<string> _openedPopUps = [];

    public Task InitializeAsync()
    {
        SignalBus.Get<LegacyPopUpActivatedSignal>().Subscribe(Remember);
        SignalBus.Get<LegacyPopUpDeactivatedSignal>().Subscribe(Forget);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        SignalBus.Get<LegacyPopUpActivatedSignal>().Unsubscribe(Remember);
        SignalBus.Get<LegacyPopUpDeactivatedSignal>().Unsubscribe(Forget);
        return Task.CompletedTask;
    }

    public Task CloseAllLegacyPopUps()
    {
        // Some ways of closing tell nobody, so a name may be left of a pop-up that is long gone.
        var manager = UIContainer.Instance?.ScreenManager;
        var open = _openedPopUps.Where(name => manager?.IsScreenActive(name) == true).ToList();
        _openedPopUps.Clear();
        return Task.WhenAll(open.Select(name => manager!.CloseScreenAsync(name)));
    }

    private void Remember(PopUp popUp)
    {
        if (!_openedPopUps.Contains(popUp.GetName()))
            _openedPopUps.Add(popUp.GetName());
    }

    private void Forget(PopUp popUp) => _openedPopUps.Remove(popUp.GetName());
}
