using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.LevelEnd;
using Oravine.Game.Play.Levels.Recovery;
using Oravine.Game.Play.Levels.Recovery.Snapshots;
using Oravine.Game.Play.Levels.Sources;

namespace Oravine.Game.Tests.Play;

/// <summary>What the end of the program does to a level that stands lost, and to what was paid for a board that is gone.</summary>
public sealed class LostBoardTests
{
    [Theory]
    [InlineData(FailReason.STACKOVERSHOOT, 14)]
    [InlineData(FailReason.ICE, 14)]
    [InlineData(FailReason.TIMESISUP, 32)]
    public void A_lost_level_comes_back_with_its_card_and_costs_its_life_when_it_is_given_up(FailReason reason, int level)
    {
        using var game = new TestGame { Level = level, Prepare = () => PlayerData.Coin = 9000 }.Start();
        LevelState Level() => game.Get<GameStateManager>().LevelState;
        int Price() => game.Get<BoosterRevives>().ContinuePrice;
        game.EnterLevel();
        game.Run(2);
        LevelManager.Instance!.LevelFail(new(reason));
        game.Run(3);
        var price = Price();

        for (var kills = 0; kills < 2; kills++)
        {
            game.Kill();
            game.Start();
            game.Run(3);
            Assert.Equal((LevelState.LevelFailed, 5, 9000, price), (Level(), LifeSystemData.CurrentLifeCount, PlayerData.Coin, Price()));
        }

        game.Press("PLAY_ON");
        game.Run(2);
        Assert.Equal((LevelState.InLevel, 5), (Level(), LifeSystemData.CurrentLifeCount));
        Assert.Equal(9000 - price, PlayerData.Coin);

        // The second one is dearer, also after a break.
        LevelManager.Instance!.LevelFail(new(reason));
        game.Run(3);
        var secondPrice = Price();
        Assert.True(secondPrice > price);
        game.Kill();
        game.Start();
        game.Run(3);
        Assert.Equal(secondPrice, Price());
        game.Press("GIVE_UP");
        game.Run(1);
        game.GoHome();
        Assert.Equal(4, LifeSystemData.CurrentLifeCount);
    }

    [Theory]
    [InlineData("no journal")]
    [InlineData("journal without the last payment")]
    [InlineData("no board")]
    [InlineData("snapshot of an earlier version")]
    public void What_was_paid_for_a_board_that_is_gone_returns_once(string fault)
    {
        using var game = new TestGame { Level = 14, Prepare = () => PlayerData.Coin = 5000 }.Start();
        BoosterInventoryHandler Booster(BoosterType type) => game.Get<IBoosterInventoryService>().GetBoosterHandler(type);
        string PathOf(string file) => game.Get<IFileSystem>().GetFullPath(file, TargetDirectory.PersistentDataPath);
        game.EnterLevel();
        Booster(BoosterType.AddSlot).Set(2);
        Booster(BoosterType.AddSlot).UpdateData();
        Assert.True(game.Get<BoosterManager>().OnMagnetButtonDown());
        LevelManager.Instance!.LevelFail(new(FailReason.STACKOVERSHOOT));
        game.Get<IAreYouSureActions>().OutOfSpacePlayOn();
        game.Run(3);
        Assert.Equal((1, 4100), (Booster(BoosterType.AddSlot).BoosterViewData.Amount.Value, PlayerData.Coin));

        if (fault == "snapshot of an earlier version")
            AttemptExpensesData.Clear();
        game.Step();

        var (snapshot, journal) = (PathOf(BinaryLevelSnapshotFileHandler.FileName), PathOf(BoardJournalFile.FileName));
        game.Kill();
        if (fault == "no journal")
        {
            File.Delete(journal);
        }
        else if (fault == "journal without the last payment")
        {
            // What follows it in a second are looks and the way back from the lost card.
            File.WriteAllBytes(journal, File.ReadAllBytes(journal)[..^(9 * 6)]);
        }
        else
        {
            var saved = new LevelRecoverySerializer().Deserialize(File.ReadAllBytes(snapshot))!;
            if (fault == "no board")
                saved.SinkwellRecoverySnapshotData!.AssetPath = "boards/Level_14_former.json";
            else
                saved.GameState!.Remove(BoardJournalKeeper.Domain);
            File.WriteAllBytes(snapshot, new LevelRecoverySerializer().Serialize(saved));
        }

        // Also when the first start ends behind the curtain, in the frame in which the level stands.
        var isCutOff = fault == "snapshot of an earlier version";
        if (isCutOff)
        {
            game.BeginStart().Forget();
            game.RunUntil(() => LevelManager.Instance?.LevelState == LevelState.InLevel, limit: 300);
            game.Kill();
        }

        // An attempt can't go on with another board than its own.
        var (goesOn, lives) = fault == "no board" ? (false, 4) : (true, 5);
        for (var starts = 0; starts < 3; starts++)
        {
            game.Start();
            Assert.Equal((goesOn, lives, 2, 5000), (game.IsInLevel, LifeSystemData.CurrentLifeCount, Booster(BoosterType.AddSlot).BoosterViewData.Amount.Value, PlayerData.Coin));
            if (starts == 0 && goesOn && !isCutOff)
                game.RunUntil(() => UIContainer.Instance is { Curtain.BlocksInput: false, WarningNotificationManager.IsShown: true });
            game.Kill();
        }
    }

    /// <summary>The list names another file for its level.</summary>
    [Fact]
    public void An_attempt_goes_on_with_its_own_board_after_an_update_has_changed_it()
    {
        using var game = new TestGame { Level = 14 }.Start();
        game.EnterLevel();
        game.Run(2);
        LevelWinStreakData.CurrentStep = 2;
        game.Run(1);
        string PathOf(string file) => game.Get<IFileSystem>().GetFullPath(file, TargetDirectory.PersistentDataPath);
        var (snapshot, board) = (PathOf(BinaryLevelSnapshotFileHandler.FileName), PathOf(LevelDataService.GetLevelPath(Path.GetFileNameWithoutExtension(game.Get<LevelBoards>().StartedAssetPath)!)));
        game.Kill();

        var saved = new LevelRecoverySerializer().Deserialize(File.ReadAllBytes(snapshot))!;
        saved.SinkwellRecoverySnapshotData!.AssetPath = saved.SinkwellRecoverySnapshotData.AssetPath!.Replace(".json", "-former.json");
        File.WriteAllBytes(snapshot, new LevelRecoverySerializer().Serialize(saved));
        File.Move(board, board.Replace(".json", "-former.json"));
        for (var starts = 0; starts < 2; starts++)
        {
            game.Start();
            Assert.Equal((true, 5, 2), (game.IsInLevel, LifeSystemData.CurrentLifeCount, LevelWinStreakData.CurrentStep));
            game.Kill();
        }
    }

    [Fact]
    public void An_attempt_whose_snapshot_is_damaged_returns_all_that_was_spent_on_it()
    {
        using var game = new TestGame { Level = 10, Prepare = () => PlayerData.Coin = 5000 }.Start();
        PreboosterInventoryHandler Helper() => game.Get<IPreboosterInventoryService>().GetPreboosterInventoryHandler(PreBoosterKind.Joker)!;
        Helper().SetAmount(2);
        new InLobbyPlayCommand(GameState.NORMALSEQUENCE).Execute();
        game.WaitForScreen(PreBoosterPopUp.Name);
        game.PressWhenReady("Joker");
        game.PressWhenReady("PlayLevel");
        game.Run(5);
        LevelManager.Instance!.LevelFail(new(FailReason.STACKOVERSHOOT));
        game.Get<IAreYouSureActions>().OutOfSpacePlayOn();
        game.Run(1);
        Assert.Equal((4100, 1), (PlayerData.Coin, Helper().ViewData.Amount.Value));

        var snapshot = game.Get<IFileSystem>().GetFullPath(BinaryLevelSnapshotFileHandler.FileName, TargetDirectory.PersistentDataPath);
        game.Kill();
        File.WriteAllBytes(snapshot, File.ReadAllBytes(snapshot)[..40]);
        game.ExpectError("Failed to load recovery snapshot");
        for (var starts = 0; starts < 2; starts++)
        {
            game.Start();
            Assert.Equal((false, 5000, 2), (game.IsInLevel, PlayerData.Coin, Helper().ViewData.Amount.Value));
            game.Kill();
        }
    }

    /// <summary>Neither more nor less than without the end of the program.</summary>
    [Fact]
    public void An_attempt_that_was_given_up_returns_nothing()
    {
        using var game = new TestGame { Level = 14, Prepare = () => PlayerData.Coin = 5000 }.Start();
        game.EnterLevel();
        LevelManager.Instance!.LevelFail(new(FailReason.STACKOVERSHOOT));
        game.Get<IAreYouSureActions>().OutOfSpacePlayOn();
        game.Run(1);
        game.GoHome();

        game.Kill();
        game.Start();
        Assert.Equal((false, 4100), (game.IsInLevel, PlayerData.Coin));
    }
}
