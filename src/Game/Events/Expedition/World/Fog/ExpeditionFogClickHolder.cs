using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.Expedition.Models;

namespace Oravine.Game.Events.Expedition.World.Fog;

/// <summary>Lets the player tap the fog, unless that is switched off.</summary>
public sealed class ExpeditionFogClickHolder : Component
{
    /// <summary>Its own object when none is named.</summary>
    public SceneObject? MainClickObject { get; init; }

    private static bool IsFogClickDisabled =>
        QiroApplication.RootContainer.Resolve<IConfigDefaultsService>().GetToggle(ExpeditionToggles.FeatureToggles.FOG_CLICK_DISABLED_TOGGLE_NAME, false);

    public void CheckFogClickEnabled() => (MainClickObject ?? Owner).Active = !IsFogClickDisabled;

    protected override void OnCreate() => CheckFogClickEnabled();
}
