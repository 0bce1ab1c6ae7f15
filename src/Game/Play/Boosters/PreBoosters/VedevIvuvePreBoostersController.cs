using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Replays;

namespace Oravine.Game.Play.Boosters.PreBoosters;

/// <summary>Puts to work what the player has taken along into the level, or has won by a streak.</summary>
public sealed class VedevIvuvePreBoostersController(
    IPreBoosterProviderContainer taken,
    IVedevIvuveWinStreakController winStreak,
    IVedevIvuveExtraTrayPreBoosterController extraTrays,
    IVedevIvuveJokerPreBoosterController jokers,
    IVedevIvuveFireworkPreBoosterController fireworks,
    BoardDoor door,
    IReadOnlyConfigurationResolver? configuration = null) : IVedevIvuvePreBoostersController, IVedevIvuveService
{
    private const int FallbackJokerCapacity = 20;

    private readonly HashSet<PreBoosterKind> _active = [];

    // The record as it stood when the level took its helpers from it.
    private object? _placed;

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state)
    {
        _active.Clear();
        fireworks.Initialize(new());
    }

    public void DeinitializeLevel()
    {
        _active.Clear();
        // Helpers for another try are noted while this level still stands, and stay; so do those of a level that can't be repeated.
        if (!door.IsRepeating && ReferenceEquals(taken.LookUp, _placed))
            taken.CleanPreBoostersLookUp();
    }

    public bool IsActivePreBooster(PreBoosterKind kind) => _active.Contains(kind);

    public VedevIvuveBombPreBoosterConfigData GetBombConfig() =>
        Read<VedevIvuveBombPreBoosterConfigData>(SettingsOf(PreBoosterKind.Bomb)) is { BombGroupWidth: > 0, BombGroupHeight: > 0 } bomb ? bomb : new();

    public void ActivatePreBooster(VedevIvuveLevelState state)
    {
        _placed = taken.LookUp;
        Take(PreBoosterKind.Joker, (own, won) => jokers.Activate(
            state,
            [
                .. Enumerable.Repeat(door.Ask("joker_bullets", () => JokerCapacityIn(SettingsOf(PreBoosterKind.Joker))), own),
                .. Enumerable.Repeat(door.Ask("won_joker_bullets", () => JokerCapacityIn(winStreak.GetWinStreakConfig(PreBoosterKind.Joker))), won),
            ],
            [.. Enumerable.Repeat(PreBoosterSource.Inventory, own), .. Enumerable.Repeat(PreBoosterSource.LevelWinStreak, won)]));

        // Fireworks keep clear of the jokers, so they come after them.
        Take(PreBoosterKind.Bomb, (own, won) =>
        {
            fireworks.Activate(state, own, PreBoosterSource.Inventory);
            fireworks.Activate(state, won, PreBoosterSource.LevelWinStreak);
        });
        Take(PreBoosterKind.ExtraSkateboard, extraTrays.Activate);
    }

    private void Take(PreBoosterKind kind, Action<int, int> activate)
    {
        var own = door.Ask($"{kind}", () => taken.GetCountDataBySourceAndKind(PreBoosterSource.Inventory, kind));
        var won = door.Ask($"won_{kind}", () => taken.GetCountDataBySourceAndKind(PreBoosterSource.LevelWinStreak, kind));
        if (own + won == 0)
            return;
        activate(own, won);
        _active.Add(kind);
    }

    private Dictionary<string, object?>? SettingsOf(PreBoosterKind kind) => configuration?.AdminConfiguration?.PreBoostersConfig?.GetValueOrDefault(kind)?.Metadata;

    private static int JokerCapacityIn(IReadOnlyDictionary<string, object?>? metadata) =>
        Read<VedevIvuveJokerPreBoosterConfigData>(metadata) is { JokerCapacity: > 0 and var bullets } ? bullets : FallbackJokerCapacity;

    // Settings that can't be read are as good as none.
    private static T? Read<T>(IReadOnlyDictionary<string, object?>? metadata) where T : class
    {
        try
        {
            return metadata == null ? null : JObject.FromObject(metadata).ToObject<T>();
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
