namespace Oravine.Game.Events.Expedition;

/// <summary>Nobody answers while there is no expedition.</summary>
public interface IExpeditionActiveEvent
{
    /// <summary>For this player, now.</summary>
    bool IsActive { get; }
}
