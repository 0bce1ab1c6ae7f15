using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Glow;

/// <summary>Knows which items of the chapter glow.</summary>
public interface IExpeditionGlowController
{
    /// <summary>Finds out what glows in the current chapter.</summary>
    void InitController();

    void DeInitController();

    /// <summary>Lets the item glow if it is one of them, as soon as that is known.</summary>
    void QueueInitGlowForInteraction(ExpeditionItemStateHolder holder);
}
