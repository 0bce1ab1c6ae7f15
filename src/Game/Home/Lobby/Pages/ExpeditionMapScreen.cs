/*
 * Resolves the controller of the world map on the first activation and lets it show its popup
 * inside the slot that Build hands over. The controller is kept from then on, so later activations
 * do no more than the base does, and it is unloaded when the screen is destroyed.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Lobby.Pages;

/// <summary>Hosts the expedition's world map beside the lobby. No tab leads here: the map opens from the expedition itself.</summary>
public sealed class ExpeditionMapScreen(SceneObject expeditionParent) : Screen
{
    public const string Name = "ExpeditionMapScreen";

    private IExpeditionWorldMapPopupController? _worldMap;

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        if (_worldMap != null)
            return;
        _worldMap = QiroApplication.RootContainer.Resolve<IExpeditionWorldMapPopupController>();
        _worldMap.ShowPopupOnScreen(expeditionParent).Forget();
    }

    protected override void OnDestroy()
    {
        // Showing is started without being awaited, so the screen can be destroyed while PopupView
        // is still null; Unload is skipped then.
        if (_worldMap is { PopupView: not null })
            _worldMap.Unload();
        base.OnDestroy();
    }

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var map = new Slot("World map") { Inset = default };
        return new Slot("Expedition") { Inset = default, Content = [new Valley(), map, new ExpeditionMapScreen(map)] };
    }
}
