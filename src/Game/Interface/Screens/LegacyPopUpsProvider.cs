using Oravine.Game.Base.Common;

namespace Oravine.Game.Interface.Screens;

public interface ILegacyPopUpsProvider
{
    /// <summary>Closes every open pop-up.</summary>
    Task CloseAllLegacyPopUps();
}

/// <summary>Remembers which pop-ups are open.</summary>
public sealed class LegacyPopUpsProvider : ILegacyPopUpsProvider, IListener
{
    private readonly List<string> _openedPopUps = [];

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<LegacyPopUpActivatedSignal>(), Remember)
        .On(SignalBus.Get<LegacyPopUpDeactivatedSignal>(), Forget);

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
