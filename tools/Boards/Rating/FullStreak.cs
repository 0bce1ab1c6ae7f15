using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;
using Oravine.Game.Play.LevelEnd;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Tools.Boards.Rating;

/// <summary>The boosters that a level begins with for who has won all before it, as the shipped configuration has them.</summary>
internal sealed class FullStreak
{
    private readonly IPreBoosterProviderContainer _taken;
    private readonly LevelWinStreakConfigData _streak;

    public FullStreak(LevelRun run)
    {
        var shipped = new Shipped();
        var toggles = new ConfigDefaultsService();
        toggles.Init(shipped.AdminConfiguration.FeatureToggles, shipped.AdminConfiguration.GameplayDefaults);

        // Attempts only count where a player's own streak is read.
        _streak = new(toggles, attempts: null!, shipped, new SilentLogger());
        _streak.Initialize();
        _taken = run.Container.Resolve<IPreBoosterProviderContainer>();

        // It hears of its jokers' bullets as the game's own does.
        ((IService)run.Container.Resolve<IVedevIvuveWinStreakController>()).InitializeAsync();
        SignalBus.Get<UpdateAdminOnlyRuntimeDataSignal>().Invoke(shipped.AdminConfiguration);
    }

    public bool IsOpenAt(int level) => _streak.IsActive && level >= _streak.UnlockLevel;

    /// <summary>The next game begins with them. The same seed puts them into the same columns.</summary>
    public void TakeAlong(int seed)
    {
        Dice.Seed(seed);
        _taken.InitializePreBoosterLookUp(PreboosterConfig.Kinds);
        foreach (var kind in _streak.StepsConfig[^1].PreBoosters)
            _taken.Add(kind, PreBoosterSource.LevelWinStreak);
    }

    private sealed class Shipped : IReadOnlyConfigurationResolver
    {
        public GameConfig AdminConfiguration { get; } = Read();

        public GameConfig Configuration => AdminConfiguration;

        public AdditionalGameConfig? AdditionalGameConfig => null;

        // The backend serves the folder as one document.
        private static GameConfig Read()
        {
            var whole = new JObject();
            foreach (var file in Directory.EnumerateFiles(ContentFolder.File("backend/game-config"), "*.json"))
                whole.Merge(JObject.Parse(File.ReadAllText(file)));
            return whole.ToObject<GameConfig>(JsonSerializer.Create(GameConfigSections.Form))!;
        }
    }
}
