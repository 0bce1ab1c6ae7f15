using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Play.Boosters.PreBoosters;

/// <summary>Puts to work what the player has taken along into the level, or has won by a streak.</summary>
public sealed class VedevIvuvePreBoostersController(
    IPreBoosterProviderContainer taken,
    IVedevIvuveWinStreakController winStreak,
    VedevIvuveExtraTrayPreBoosterController extraTrays,
    VedevIvuveJokerPreBoosterController jokers,
    VedevIvuveFireworkPreBoosterController fireworks,
    IReadOnlyConfigurationResolver? configuration = null) : IVedevIvuvePreBoostersController, IVedevIvuveService
{
    private const int FallbackJokerCapacity = 20;

    private readonly HashSet<PreBoosterKind> _active = [];

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state) => _active.Clear();

    public void DeinitializeLevel() => _active.Clear();

    public bool IsActivePreBooster(PreBoosterKind kind) => _active.Contains(kind);

    public void ActivatePreBooster(VedevIvuveLevelState state)
    {
        Take(PreBoosterKind.Joker, (own, won) =>
        {
            var settings = configuration?.AdminConfiguration?.PreBoostersConfig?.GetValueOrDefault(PreBoosterKind.Joker)?.Metadata;
            var ownJoker = (JokerCapacityIn(settings), PreBoosterSource.Inventory);
            var wonJoker = (JokerCapacityIn(winStreak.GetWinStreakConfig(PreBoosterKind.Joker)), PreBoosterSource.LevelWinStreak);
            jokers.Activate(state, [.. Enumerable.Repeat(ownJoker, own), .. Enumerable.Repeat(wonJoker, won)]);
        });

        // They keep clear of the jokers, so they come after them.
        Take(PreBoosterKind.Bomb, (own, won) =>
        {
            fireworks.Activate(state, own, PreBoosterSource.Inventory);
            fireworks.Activate(state, won, PreBoosterSource.LevelWinStreak);
        });
        Take(PreBoosterKind.ExtraSkateboard, (own, won) => extraTrays.Activate(state, own, won));

        // Those for another try are noted while this level still stands.
        taken.CleanPreBoostersLookUp();
    }

    private void Take(PreBoosterKind kind, Action<int, int> activate)
    {
        var own = taken.GetCountDataBySourceAndKind(PreBoosterSource.Inventory, kind);
        var won = taken.GetCountDataBySourceAndKind(PreBoosterSource.LevelWinStreak, kind);
        if (own + won == 0)
            return;
        activate(own, won);
        _active.Add(kind);
    }

    private static int JokerCapacityIn(IReadOnlyDictionary<string, object?>? metadata)
    {
        try
        {
            return metadata != null && JObject.FromObject(metadata).ToObject<VedevIvuveJokerPreBoosterConfigData>() is { JokerCapacity: > 0 and var bullets }
                ? bullets
                : FallbackJokerCapacity;
        }
        catch (JsonException)
        {
            return FallbackJokerCapacity;
        }
    }
}
