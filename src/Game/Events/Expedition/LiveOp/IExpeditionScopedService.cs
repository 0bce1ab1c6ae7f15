namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>Lives as long as one expedition event, which starts and stops all of them.</summary>
public interface IExpeditionScopedService
{
    Task InitializeAsync();

    Task DeinitializeAsync();
}
