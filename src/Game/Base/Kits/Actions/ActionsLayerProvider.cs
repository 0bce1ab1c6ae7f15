namespace Oravine.Game.Base.Kits.Actions;

/// <summary>Groups of screens that share a layer.</summary>
public enum ActionCluster { Settings, PreBooster, Store }

/// <summary>Tells on which layer a group of screens takes its turns.</summary>
public interface IActionsLayerProvider
{
    Layer GetLayer(ActionCluster cluster);
}

public sealed class ActionsLayerProvider : IActionsLayerProvider
{
    public Layer GetLayer(ActionCluster cluster) => cluster switch
    {
        ActionCluster.Settings or ActionCluster.PreBooster => Layer.Overlay1,
        ActionCluster.Store => Layer.Overlay2,
        _ => throw new ArgumentOutOfRangeException(nameof(cluster)),
    };
}
