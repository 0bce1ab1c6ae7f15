using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Events.Expedition.World.Cameras;

/// <summary>Shows the game's tooltips the world in which their targets stand.</summary>
public sealed class ExpeditionCameraProvider : IExpeditionCameraProvider, IListener
{
    public Camera? Camera
    {
        get => field.Exists() ? field : null;
        private set;
    }

    public void Listen(Subscriptions signals) =>
        signals.On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionViewHolder>>(), holder => Camera = holder.GetField<Camera>());
}
