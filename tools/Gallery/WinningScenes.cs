using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Events.LockedBadges;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Winning;
using Oravine.Game.Play.Winning.Revamp;
using Oravine.Game.Play.Winning.Unlocks;

namespace Oravine.Tools.Gallery;

/// <summary>The win screen at its several steps, and parts of win screens that stand on the screens of events.</summary>
internal static class WinningScenes
{
    [PlayedScene("winning/level")]
    private static void Level(TestGame game) => Win(game, level: 14);

    [PlayedScene("winning/unlock")]
    private static void Unlock(TestGame game) => Win(game, level: 12);

    [PlayedScene("winning/after-unlock")]
    private static void AfterUnlock(TestGame game)
    {
        Unlock(game);
        game.Press("Great");
        game.Run(3);
    }

    /// <summary>All is unlocked, and the level leads home.</summary>
    [PlayedScene("winning/late")]
    private static void Late(TestGame game) => Win(game, level: 60);

    /// <summary>All that a level may bring while events run.</summary>
    [PlayedScene("winning/events")]
    private static void Events(TestGame game)
    {
        game.Toggles["social_proof_enabled"] = true;
        game.Bind = services => services.Instance<ILevelChestService>(new TestLevelChests { Progress = (2, 3) });
        Show(game, new(new(20, 2), new(0), 2, true, new(100), new() { LevelWinLocalizationKey = "SOCIAL_PROOF_LEVEL_WIN", LevelWinValue = 78 })
        {
            WinScreenAction = WinScreenAction.GoToNextLevel, Difficulty = LevelDifficulty.Expert, CollectedGoldenTileCount = 12, InLevelPacks = 1,
            HasStreakQuestProgress = true, StreakQuestMultipliers = [1, 5, 10, 25, 100], StreakQuestPreviousIndex = 1, StreakQuestNextIndex = 2,
        });
    }

    [PlayedScene("winning/level-chest")]
    private static void LevelChest(TestGame game)
    {
        game.Bind = services => services.Instance<ILevelChestService>(new TestLevelChests { Progress = (3, 3) });
        Show(game, new(new(20), WinScreenAction.GoToNextLevel));
    }

    [PlayedScene("winning/journey-chest")]
    private static void JourneyChest(TestGame game)
    {
        game.Level = 7;
        var gifts = new WinScreenLevelChestData((0, 0), [new(1, 1, GiftType.Theme), new(1, 1, GiftType.TileType), new(1, 2, GiftType.TileType)]);
        game.Finish(game.Start().Get<IPopupService>().ShowAsync(new ResourceAsset(LevelChestPopupView.JourneyAsset), gifts));
    }

    [PlayedScene("winning/locked-badge")]
    private static void LockedBadge(TestGame game)
    {
        game.Level = 18;
        game.Backend.Edit("calendar", calendar => calendar["events"]!["soon"] = JsonNode.Parse("""
            { "type": "genericPopup", "repeat": 7, "runs": [{ "day": 1, "days": 7 }], "data": {
              "eventSubType": "locked_badge", "lockedBadgeInfo": { "unlockLevel": 20 },
              "theme": { "id": "prize", "clientAssets": [{ "name": "icon_locked", "url": "themes/locked-prize.bundle" }] } } }
            """));
        game.Start();
        var older = new LegacyLockedBadgeIconView("icons/team");
        older.Initialize(24);
        game.Find($"{IconContainerType.LobbyRight}")!.Add(older.Tile);
        game.PressWhenReady("gift");
        game.Run(0.6);
    }

    [Template("winning/unlocks")]
    private static SceneObject Unlocks()
    {
        var shelf = new Slot("Unlocks") { Inset = default, Content = [new Celebration(0)] };
        foreach (var (index, unlock) in SettingsFile.Load<FeatureUnlockDataAsset>("feature-unlocks").FeatureTypeToView.Index())
        {
            var holder = new Slot("Holder") { Size = new(220) };
            unlock.Instantiate(holder);
            shelf.Add(new Plate(Moulds.Card) { Size = new(250), Offset = new((index % 4 - 1.5f) * 270, 980 - index / 4 * 280), Content = [holder] });
        }

        return shelf;
    }

    [Template("winning/parts")]
    private static SceneObject Parts()
    {
        var (praise, virtue) = (new WinScreenCongratsContainer { Dock = Side.Top, Offset = new(0, -300) }, new VirtueProgressContainer { Offset = new(0, -60) });
        var box = new Slot("Gift box") { Dock = Side.Bottom, Offset = new(0, 260), Size = new(420) };
        foreach (var part in (GiftBoxPart[])[GiftBoxPart.Back, GiftBoxPart.Bottom, GiftBoxPart.Top])
        {
            var picture = new Picture { Inset = part == GiftBoxPart.Top ? new(0, 0, -160, 160) : default };
            picture.Add(new GiftBoxColorController(picture, part));
            box.Add(picture);
        }

        return new Slot("Parts") { Inset = default, Content = [new Celebration(0), praise, virtue, box, new Plays(praise, virtue)] };
    }

    private static void Win(TestGame game, int level)
    {
        (game.Level, game.HasUnlocks) = (level, true);
        game.Start().WinLevel();
        game.Run(3);
    }

    private static void Show(TestGame game, WinScreenArguments win)
    {
        (game.Level, game.HasUnlocks) = (15, true);
        game.Start().EnterLevel();
        game.Screens.CloseAllScreensNow();
        game.Get<IWinScreenRevampService>().Show(win);
        game.Run(8);
    }

    private sealed class Plays(WinScreenCongratsContainer praise, VirtueProgressContainer virtue) : Component
    {
        protected override void OnStart()
        {
            praise.Activate(isSoundOn: true);
            virtue.Activate(from: 10, to: 24, time: 1, popUpTime: 0.4f, animationDelay: 0.3f, textAnimationDelay: 0.2f);
        }
    }
}
