namespace Oravine.Game.Interface.Widgets.Tooltips;

/// <summary>Knows the camera of the world in which the targets of world-space tooltips stand.</summary>
public interface IExpeditionCameraProvider
{
    /// <summary>None while that world is not shown.</summary>
    Camera? Camera { get; }
}
