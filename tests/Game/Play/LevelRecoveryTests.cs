using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.LevelEnd;
using Oravine.Game.Play.Levels.Recovery;
using Oravine.Game.Play.Levels.Recovery.Snapshots;
using Oravine.Game.Play.Levels.Timed;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Queue;
using Oravine.Game.Puzzle.Rules.Replays;

namespace Oravine.Game.Tests.Play;

public sealed class LevelRecoveryTests
{
    private static string SnapshotFile(TestGame game) =>
        game.Get<IFileSystem>().GetFullPath(BinaryLevelSnapshotFileHandler.FileName, TargetDirectory.PersistentDataPath);

    private static string JournalFile(TestGame game) =>
        game.Get<IFileSystem>().GetFullPath(BoardJournalFile.FileName, TargetDirectory.PersistentDataPath);

    private static TestGame InLevel(int level)
    {
        var game = new TestGame { Level = level }.Start();
        game.EnterLevel();
        game.Settle();
        return game;
    }

    private static void EnterBehindCurtain(TestGame game)
    {
        game.Get<GameStateManager>().StartGame(GameState.NORMALSEQUENCE).Forget();
        game.RunUntil(() => LevelHistoryData.GetLastLevelHistory().levelState == LevelState.InLevel);
    }

    [Fact]
    public void A_killed_game_returns_to_the_same_attempt_and_loses_nothing()
    {
        using var game = InLevel(14);
        LevelWinStreakData.CurrentStep = 2;
        game.Settle();

        game.Kill();
        game.Start();

        Assert.True(game.IsInLevel);
        Assert.Equal((5, 1, 2), (LifeSystemData.CurrentLifeCount, LevelOptionsData.AttemptNumber, LevelWinStreakData.CurrentStep));
        game.WinLevel();
        game.Settle();
        var reports = AttemptTrackingTests.Reports(game);
        Assert.Equal(["openAttempt", "winAttempt"], reports.Select(report => report.Action));
        Assert.Equal((string?)reports[0].Payload["attemptId"], (string?)reports[1].Payload["attemptId"]);
        Assert.False(File.Exists(SnapshotFile(game)));
    }

    /// <summary>Behind the curtain, before the player has seen anything of it.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(14)]
    public void A_level_comes_back_from_the_frame_on_that_counts_it(int level)
    {
        using var game = new TestGame { Level = level }.Start();
        LevelWinStreakData.CurrentStep = level > 10 ? 2 : 0;
        EnterBehindCurtain(game);

        for (var kills = 0; kills < 2; kills++)
        {
            game.Kill();
            game.Start();
            Assert.Equal(
                (true, level - 1, 5, 1, level > 10 ? 2 : 0),
                (game.IsInLevel, PlayerData.Progress, LifeSystemData.CurrentLifeCount, LevelOptionsData.AttemptNumber, LevelWinStreakData.CurrentStep));
        }

        game.WinLevel();
    }

    [Fact]
    public void Whoever_ends_the_game_in_the_frame_of_a_win_finds_the_level_again()
    {
        using var game = InLevel(14);
        FolderCopy? disk = null;
        SignalBus.Get<LevelAttemptClosedSignal>().Subscribe(() => disk = FolderCopy.Of(game.DataFolder));
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
        game.Kill();
        disk!.Restore();
        game.Start();
        Assert.Equal((true, 13, 5), (game.IsInLevel, PlayerData.Progress, LifeSystemData.CurrentLifeCount));

        game.WinLevel();
        game.Kill();
        game.Start();
        Assert.Equal((false, 14, 5), (game.IsInLevel, PlayerData.Progress, LifeSystemData.CurrentLifeCount));
    }

    /// <summary>Nobody hears of it then, and without a move nothing would tell it again.</summary>
    [Theory]
    [InlineData(true, LevelState.LevelWon)]
    [InlineData(false, LevelState.LevelFailed)]
    public void A_board_that_is_cleared_or_blocked_before_its_level_starts_ends_it(bool isCleared, LevelState end)
    {
        using var game = new TestGame { Level = 14 }.Start();
        EnterBehindCurtain(game);
        if (isCleared)
            game.Get<IVedevIvuveController>().CurrentLevelState!.RemainingCells.Value = 0;
        else
            SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(0);
        game.Run(5);
        Assert.Equal(end, game.Get<GameStateManager>().LevelState);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_board_comes_back_as_it_was_left_and_stands_still_until_the_first_move(bool isKilled)
    {
        using var game = InLevel(14);
        PlayerData.Coin = 1000;
        VedevIvuveLevelState State() => game.Get<IVedevIvuveController>().CurrentLevelState!;
        void TapHead(int column)
        {
            SignalBus.Get<VedevIvuveBoardClickedSignal>().Invoke(default);
            Assert.True(game.Get<MachineTaps>().Tap(State().MachineQueue[column][0]));
        }

        // A kill takes a second at most, in which nothing moves here.
        TapHead(0);
        TapHead(1);
        game.Run(12);
        Assert.True(game.Get<BoosterManager>().OnMagnetButtonDown());
        TapHead(2);
        if (isKilled)
            game.Run(12);
        else
            game.Run(3);
        var left = (BoardFigure.Of(State()), State().TreadmillMachines.Count, State().CurrentHolderCapacity.Value);

        for (var ends = 0; ends < 2; ends++)
        {
            if (isKilled)
                game.Kill();
            else
                game.Close();
            game.Start();
            game.Run(5);
            Assert.Equal(left, (BoardFigure.Of(State()), State().TreadmillMachines.Count, State().CurrentHolderCapacity.Value));
        }

        TapHead(0);
        game.Run(5);
        Assert.NotEqual(left.Item1, BoardFigure.Of(State()));
        game.WinLevel();
    }

    /// <summary>The first lesson waits for a tap on a shooter: none may be left, or the offer to play on stands before it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_first_level_that_was_left_at_its_end_can_be_ended(bool isLost)
    {
        using var game = new TestGame { HasLessons = true }.Start();
        game.Run(1);
        Assert.True(game.IsVisible("TUTORIAL_FIRST_SHOOTER"));
        var columns = game.Get<IVedevIvuveController>().CurrentLevelState!.MachineQueue;
        do
        {
            game.Get<MachineTaps>().Tap(columns.First(column => column.Count > 0)[0]);
            game.Run(0.5);
        }
        while (!isLost && columns.Exists(column => column.Count > 0));

        if (isLost)
            LevelManager.Instance!.LevelFail(new(FailReason.STACKOVERSHOOT));
        game.Run(1);
        game.Restart();
        game.Run(2);
        if (isLost)
            game.Press("PLAY_ON");
        else
            game.PressAt(Display.Size / 2);
        game.RunUntil(() => game.Get<GameStateManager>().LevelState == (isLost ? LevelState.InLevel : LevelState.LevelWon));
    }

    [Theory]
    [InlineData(true, 1300)]
    [InlineData(false, 900)]
    public void The_counts_of_boosters_and_play_ons_survive_a_kill_but_a_new_board_has_the_first_price(bool hasJournal, int price)
    {
        using var game = new TestGame { Level = 14, Prepare = () => PlayerData.Coin = 5000 }.Start();
        BoosterInventoryHandler Booster(BoosterType type) => game.Get<IBoosterInventoryService>().GetBoosterHandler(type);
        Booster(BoosterType.Claw).AddTimeLimited(TimeSpan.FromMinutes(30));
        game.EnterLevel();
        Booster(BoosterType.Claw).ShowLimitedTimeTutorial();
        Booster(BoosterType.AddSlot).Set(0);
        Booster(BoosterType.AddSlot).UpdateData();
        Assert.True(game.Get<BoosterManager>().OnMagnetButtonDown());
        LevelManager.Instance!.LevelFail(new(FailReason.STACKOVERSHOOT));
        game.Get<IAreYouSureActions>().OutOfSpacePlayOn();
        game.Run(1);

        var journal = JournalFile(game);
        game.Kill();
        if (!hasJournal)
            File.Delete(journal);
        game.Start();

        Assert.Equal(
            new(MagnetUseCount: 1, MagnetSpentAmount: 400, 0, PlayOnBombCount: 1, 0, 0, 0, 0, LostPlayOnBombCount: hasJournal ? 0 : 1),
            game.Get<BoosterManager>().GetLevelRecoveryData());
        Assert.Equal(price, game.Get<IAreYouSureReviveService>().GetReviveCost(AreYouSureReason.OutOfSpace));
        Assert.InRange(Booster(BoosterType.Claw).FreeTime.TotalMinutes, 29, 30);

        game.WinLevel();
        game.GoHome();
        game.EnterLevel();
        Assert.Equal(0, game.Get<BoosterManager>().GetPlayOnTotalUsage());
    }

    [Theory]
    [InlineData(BoosterType.Claw)]
    [InlineData(BoosterType.Propeller)]
    public void What_is_free_once_in_a_level_is_used_up_after_a_kill(BoosterType type)
    {
        using var game = new TestGame { Level = 14 }.Start();
        BoosterInventoryHandler Booster() => game.Get<IBoosterInventoryService>().GetBoosterHandler(type);
        Booster().AddTimeLimited(TimeSpan.FromMinutes(30));
        game.EnterLevel();
        Booster().ShowLimitedTimeTutorial();
        game.Run(3);
        Assert.True(Booster().CanUseTimed());
        game.Get<BoosterManager>().TryClickBoosterButton(type);
        game.Run(1);
        game.Get<MachineTaps>().Tap(game.Get<IVedevIvuveController>().CurrentLevelState!.MachineQueue[0][0]);
        game.RunUntil(() => !Booster().CanUseTimed());
        game.Step();

        game.Kill();
        game.Start();
        Assert.False(Booster().CanUseTimed());
    }

    [Fact]
    public void Helpers_that_were_paid_for_come_along_again_and_only_into_that_attempt()
    {
        using var game = new TestGame { Level = 10 }.Start();
        bool IsHelping() => game.Get<IVedevIvuvePreBoostersController>().IsActivePreBooster(PreBoosterKind.Joker);
        int Left() => game.Get<IPreboosterInventoryService>().GetPreboosterInventoryHandler(PreBoosterKind.Joker)!.ViewData.Amount.Value;
        game.Get<IPreboosterInventoryService>().GetPreboosterInventoryHandler(PreBoosterKind.Joker)!.SetAmount(2);
        new InLobbyPlayCommand(GameState.NORMALSEQUENCE).Execute();
        game.WaitForScreen(PreBoosterPopUp.Name);
        game.PressWhenReady("Joker");
        game.PressWhenReady("PlayLevel");
        game.Run(5);

        for (var kills = 0; kills < 2; kills++)
        {
            game.Kill();
            game.Start();
            game.Run(3);
            Assert.Equal((true, 1), (IsHelping(), Left()));
        }

        game.GoHome();
        game.EnterLevel();
        game.Run(3);
        Assert.False(IsHelping());
    }

    [Fact]
    public void A_journal_that_the_disk_has_refused_for_a_while_lacks_nothing_later()
    {
        using var game = new TestGame { Level = 14, Prepare = () => PlayerData.Coin = 5000 }.Start();
        game.EnterLevel();
        game.ExpectError("being used by another process");
        using (File.Open(JournalFile(game), FileMode.Open, FileAccess.Read, FileShare.None))
            game.Run(3);

        LevelManager.Instance!.LevelFail(new(FailReason.STACKOVERSHOOT));
        game.Get<IAreYouSureActions>().OutOfSpacePlayOn();
        game.Run(1);
        var left = BoardFigure.Of(game.Get<IVedevIvuveController>().CurrentLevelState!);
        game.Kill();
        game.Start();
        Assert.Equal(
            (LevelState.InLevel, 4100, left),
            (game.Get<GameStateManager>().LevelState, PlayerData.Coin, BoardFigure.Of(game.Get<IVedevIvuveController>().CurrentLevelState!)));
    }

    [Fact]
    public void Rubbish_at_the_end_of_a_journal_costs_nothing_that_stands_before_it()
    {
        BoardEntry[] entries = [new(0, BoardInput.Look, 7), new(90, BoardInput.Tap, 2), new(90, BoardInput.Look, 8)];
        var whole = BoardJournalFile.Encode("a", new() { Entries = [.. entries] });
        foreach (byte rubbish in (byte[])[0, 200])
            Assert.Equal(entries, BoardJournalFile.Decode("a", [.. whole, .. Enumerable.Repeat(rubbish, 40)])!.Entries);
    }

    [Fact]
    public void A_snapshot_that_cannot_be_deleted_is_met_only_once()
    {
        var stuck = new StuckFile();
        using var game = new TestGame { Level = 14 }.Start();
        game.ExpectError("Failed to load recovery snapshot");
        game.ExpectError("failed to clear snapshot");

        // The first try reloads the game, and with it the provider.
        for (var start = 0; start < 2; start++)
        {
            var provider = game.Services.Create<LevelRecoveryModeStateProvider>(stuck, new LevelSnapshotService(stuck, game.Get<ILogger>()));
            game.Finish(provider.PrepareSnapshotIfAvailable());
            game.Run(1);
            game.RunUntilFirstScreen();
        }

        Assert.Equal(1, stuck.Loads);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_timed_level_goes_on_with_its_time_or_begins_anew_with_all_of_it(bool hasJournal)
    {
        using var game = InLevel(32);
        float Left() => game.Get<ITimeBaseLevelDataController>().GetRemainingTime();
        var full = Left();

        // To look at the board costs no time, however often.
        for (var looks = 0; looks < 2; looks++)
        {
            game.Run(30);
            game.Kill();
            game.Start();
            game.Run(3);
            Assert.Equal(full, Left());
        }

        game.PressWhenReady("RESUME");
        game.Run(1);
        SignalBus.Get<VedevIvuveBoardClickedSignal>().Invoke(default);
        for (var frame = 0; frame < 200; frame++)
            game.Step(0.05);
        var left = Left();
        Assert.InRange(left, 1, full - 9);

        var journal = JournalFile(game);
        game.Kill();
        if (!hasJournal)
            File.Delete(journal);
        game.Start();

        Assert.InRange(Left(), hasJournal ? left - 0.1f : full, hasJournal ? left + 1.2f : full);
        game.Run(2);
        Assert.True(game.IsVisible("RESUME"));
    }

    [Fact]
    public void An_attempt_that_was_paid_for_is_not_restored()
    {
        using var game = InLevel(6);
        new PayForAttemptCommand().Execute();
        game.Settle();

        game.Kill();
        game.Start();

        Assert.Equal((false, 4, false), (game.IsInLevel, LifeSystemData.CurrentLifeCount, File.Exists(SnapshotFile(game))));
    }

    [Theory]
    [InlineData("cut off")]
    [InlineData("other progress")]
    [InlineData("old version")]
    public void An_unusable_snapshot_is_removed_and_the_lobby_opens(string fault)
    {
        using var game = InLevel(6);
        var (file, serializer) = (SnapshotFile(game), new LevelRecoverySerializer());
        game.Kill();
        var snapshot = serializer.Deserialize(File.ReadAllBytes(file))!;
        Assert.Equal(5, snapshot.Progress);
        Assert.StartsWith("boards/Level_6_", snapshot.SinkwellRecoverySnapshotData!.AssetPath);
        snapshot.Progress = fault == "other progress" ? 4 : 5;
        snapshot.SnapshotVersion = fault == "old version" ? 0 : 1;
        var bytes = serializer.Serialize(snapshot);
        File.WriteAllBytes(file, fault == "cut off" ? bytes[..40] : bytes);
        if (fault == "cut off")
            game.ExpectError("Failed to load recovery snapshot");

        game.Start();

        Assert.Equal((false, false), (game.IsInLevel, File.Exists(file)));
        Assert.NotNull(game.TopScreen);
    }

    [Fact]
    public void The_file_keeps_its_form()
    {
        var bytes = new LevelRecoverySerializer().Serialize(new()
        {
            SinkwellRecoverySnapshotData = new() { AssetPath = "L", LevelId = 5 }, Progress = 5, SnapshotVersion = 1, TreatedXpValues = [0, 240],
        });

        Assert.Equal("979AC0C0C0A14C05C0C0C2C0C0C0C005C2019200CCF0", Convert.ToHexString(bytes));
    }

    [Theory]
    [InlineData(false, new byte[] { 1, 3 })]
    [InlineData(true, new byte[] { 1 })]
    public void Only_the_newest_snapshot_follows_a_write_and_none_outlives_its_attempt(bool endsMeanwhile, byte[] written)
    {
        using var game = new TestGame { Level = 6 }.Start();
        var disk = new SlowFile();
        var snapshots = new LevelSnapshotService(disk, game.Get<ILogger>());
        for (byte number = 1; number <= 3; number++)
            snapshots.SaveSnapshot([number]).Forget();
        if (endsMeanwhile)
            snapshots.CleanSnapshot();

        for (var frame = 0; frame < 10; frame++)
            game.Step();

        Assert.Equal(written, disk.Written);
        Assert.Equal(!endsMeanwhile, disk.IsSnapshotExist);
    }

    private sealed class StuckFile : ILevelSnapshotFileHandler
    {
        public int Loads { get; private set; }

        public bool IsSnapshotExist => true;

        public Task SaveFileAsync(byte[] bytes) => Task.CompletedTask;

        public Task<byte[]?> LoadFileAsync()
        {
            Loads++;
            return Task.FromResult<byte[]?>([0x97, 0x01]);
        }

        public void CleanFile() => throw new IOException("The disk is read-only");
    }

    private sealed class SlowFile : ILevelSnapshotFileHandler
    {
        public List<byte> Written { get; } = [];

        public bool IsSnapshotExist { get; private set; }

        public async Task SaveFileAsync(byte[] bytes)
        {
            await Wait.NextFrame();
            Written.AddRange(bytes);
            IsSnapshotExist = true;
        }

        public Task<byte[]?> LoadFileAsync() => throw new NotSupportedException();

        public void CleanFile() => IsSnapshotExist = false;
    }
}
