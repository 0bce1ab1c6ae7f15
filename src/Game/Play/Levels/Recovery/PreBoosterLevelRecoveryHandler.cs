using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;
using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Play.Levels.Recovery;

/// <summary>The helpers that were paid for belong to a restored attempt, also when its board has to begin anew.</summary>
public sealed class PreBoosterLevelRecoveryHandler(IPreBoosterProviderContainer level, ILevelRecoveryModeStateProvider recovery)
    : ILevelRecoveryStateCustomData, IListener
{
    private PreBoosterKind[] _taken = [];

    public string LevelRecoveryDomain => "PreBoosters";

    public void Listen(Subscriptions signals) => signals.On<LevelPreAttemptSignal>(OnBoardAboutToStart);

    public JToken? Serialize() => _taken.Length == 0 ? null : JArray.FromObject(_taken);

    private bool IsTaken(PreBoosterKind kind) => level.GetCountDataBySourceAndKind(PreBoosterSource.Inventory, kind) > 0;

    private void OnBoardAboutToStart()
    {
        foreach (var kind in recovery.TryLoadGameStateData<PreBoosterKind[]>(LevelRecoveryDomain, out var saved) ? saved : [])
        {
            if (!IsTaken(kind))
                level.Add(kind, PreBoosterSource.Inventory);
        }

        _taken = [.. PreboosterConfig.Kinds.Where(IsTaken)];
    }
}
