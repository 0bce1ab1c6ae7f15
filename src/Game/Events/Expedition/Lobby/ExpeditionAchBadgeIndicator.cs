using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.Expedition.Lobby;

/// <summary>A mark that waits until what it is about was seen.</summary>
public sealed class ExpeditionAchBadgeIndicator(SceneObject? exclamationMark) : GenericBadgeIndicatorView(exclamationMark)
{
    private int _animationTimeMiliseconds;

    public override void Initialize(IIconData data)
    {
        _animationTimeMiliseconds = QiroApplication.RootContainer.Resolve<IConfigDefaultsService>().GetClientDefault("expedition_ach_animation_delay_ms", 1500);
        base.Initialize(data);
    }

    protected override void UpdateExclamationMark(bool value) => UpdateLater(value).Forget();

    private async Task UpdateLater(bool value)
    {
        await Wait.Seconds(_animationTimeMiliseconds / 1000.0, DestroyToken)
            .ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        if (!IsDestroyed)
            base.UpdateExclamationMark(value);
    }
}
