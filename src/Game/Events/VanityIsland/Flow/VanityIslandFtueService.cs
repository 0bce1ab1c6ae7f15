using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.VanityIsland.Tutorials;

namespace Oravine.Game.Events.VanityIsland.Flow;

/// <summary>Asks for the two lessons of the store, for a player who has never built anything.</summary>
public sealed class VanityIslandFtueService(
    IVanityIslandDataProvider vanityIslandData, IVanityIslandActiveEvent vanityIslandActiveEvent, IConfigDefaultsService configDefaultsService) : IListener
{
    private bool _canShowFtueInVanityIsland;
    private bool _vanityIslandFtueIsStarted;

    public void Listen(Subscriptions signals) =>
        signals.On(SignalBus.Get<VanityIslandShopOpenedSignal>(), ShowFtueIfIsAvailable).On<OnAuthenticationFinishedSignal>(GetFtueConfig);

    private void GetFtueConfig() => _canShowFtueInVanityIsland = configDefaultsService.GetToggle("vanity_ftue", false);

    private void ShowFtueIfIsAvailable(VanityIslandShopOpenedSignalPayload payload)
    {
        if (!_canShowFtueInVanityIsland)
            return;
        var viewData = payload.ViewData;
        if (_vanityIslandFtueIsStarted)
        {
            _vanityIslandFtueIsStarted = false;
            SignalBus.Get<ShowVanityIslandFtueSignal>().Invoke(viewData.Id, 2);
            return;
        }

        var isNewHere = !vanityIslandData.HasVanityFtueBeenShown && vanityIslandActiveEvent is { IsActive: true, ItemsBuiltAmount: 0 };
        if (!isNewHere || viewData.Sections.FirstOrDefault()?.Items.FirstOrDefault() is not { } first || viewData.Tokens.Value < first.Price.Value)
            return;
        _vanityIslandFtueIsStarted = true;
        SignalBus.Get<ShowVanityIslandFtueSignal>().Invoke(viewData.Id, 1);
        vanityIslandData.MarkVanityFtueAsShown();
    }
}
