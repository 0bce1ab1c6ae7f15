using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Levels.Recovery;

/// <summary>Keeps one record in every snapshot, and gets it back when the restored level stands.</summary>
public abstract class LevelRecoveryHandler<TData>(string domain, ILevelRecoveryModeStateProvider recovery) : ILevelRecoveryStateCustomData, IListener
    where TData : class
{
    public string LevelRecoveryDomain => domain;

    public JToken? Serialize() => JToken.FromObject(Capture());

    public void Listen(Subscriptions signals) => signals.On<LevelEntranceDetails>(add => EventManager.LevelStartEvent += add, remove => EventManager.LevelStartEvent -= remove, _ =>
    {
        if (recovery.TryLoadGameStateData<TData>(domain, out var saved))
            Restore(saved);
    });

    protected abstract TData Capture();

    protected abstract void Restore(TData saved);
}
