namespace Oravine.Game.Interface.Widgets;

/// <summary>Keeps a mask as large as a sliced or tiled sprite.</summary>
public sealed class MaskDimensionController(SceneObject? targetMask, SpriteRenderer? dimensionSource) : Component, IUpdate
{
    public bool SyncInUpdate { get; set; } = true;

    public void SyncDimensions()
    {
        if (targetMask.Exists() && dimensionSource.Exists())
            targetMask.Scale = new(dimensionSource.Size, 1);
    }

    public void Update()
    {
        if (SyncInUpdate)
            SyncDimensions();
    }
}
