using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Utilities;
using Oravine.Game.Events.Expedition.Gestures;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>The root of what the expedition shows. Others find its parts through the <see cref="ISerializedFieldAccessService"/>.</summary>
/// <param name="container">Holds the objects of the world.</param>
public sealed class ExpeditionViewHolder(SceneObject container, Camera camera, ExpeditionInputConfig inputConfig) : Component, ISerializeFieldProvider
{
    public SceneObject Container => container;

    public Camera Camera => camera;

    public ExpeditionInputConfig InputConfig => inputConfig;

    /// <summary>Where the pointer to the next item is placed.</summary>
    public Element? PopupTarget { get; init; }

    /// <summary>Asks for the container, the camera, the input settings or the pointer's place by their types.</summary>
    public T? GetField<T>()
    {
        if (typeof(T) == typeof(SceneObject))
            return (T)(object)Container;
        if (typeof(T) == typeof(Camera))
            return (T)(object)Camera;
        if (typeof(T) == typeof(ExpeditionInputConfig))
            return (T)(object)InputConfig;
        return typeof(T) == typeof(Element) ? (T?)(object?)PopupTarget : default;
    }

    public void SetActiveState(bool status) => Owner.Active = status;

    protected override void OnCreate()
    {
        QiroApplication.RootContainer.Resolve<ISerializedFieldProviderRegistry>().RegisterProvider(this);
        SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionViewHolder>>().Invoke(this);
    }

    // A run that waits for its settings must not take those of the former one.
    protected override void OnDestroy() => QiroApplication.RootContainer.Resolve<ISerializedFieldProviderRegistry>().UnregisterProvider(this);
}
