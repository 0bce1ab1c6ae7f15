using Oravine.Engine.Scenes;
using Oravine.Engine.Time;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Tools.Gallery;

/// <summary>The game's own card in place of adverts, and all that is offered for watching one.</summary>
internal static class AdScenes
{
    [Template("watched/advert")]
    private static SceneObject Rewarded() => Shown(AdUnitType.Rewarded);

    [Template("watched/break")]
    private static SceneObject Interstitial() => Shown(AdUnitType.Interstitial);

    private static SceneObject Shown(AdUnitType type) => LevelScenes.InGame(() =>
    {
        QiroApplication.RootContainer.Resolve<EnvironmentManager>().EnterLevelNow(new(GameState.NORMALSEQUENCE));
        QiroApplication.RootContainer.Resolve<IAdNetwork>().Show(type, "", () => { }).Forget();
    });
}
