/*
 * Checks the moving line on the pass's mission path against rows that write down what they are
 * asked to play. The constructor builds eight missions of a bought pass and gives the path
 * controller a Rows adapter, whose Row objects add to one shared list. Each test sets a starting
 * point with ShowInitialProgress, moves the line with ShowProgress and compares that list, so the
 * order of the steps counts too.
 */
using Oravine.Game.Events.SeasonPass;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.Events.SeasonPass.Path;
using Oravine.Game.Events.SeasonPass.Rewards;
using Oravine.Game.Events.SeasonPass.ViewData;

namespace Oravine.Game.Tests.Events.SeasonPass;

/// <summary>The line on the path of missions: six ordinary ones of 10 points each, then two of the vault.</summary>
public sealed class PassPathTests : IDisposable
{
    /// <summary>
    /// The index of the first vault mission, and so also the number of ordinary ones: 0 to 5 are
    /// ordinary, 6 and 7 belong to the vault.
    /// </summary>
    private const int Vault = 6;

    private readonly TestGame _game = new TestGame { Level = 30 }.Start();
    private readonly Rows _rows = new();
    private readonly QiroPassMainPopupViewData _data;
    private readonly QiroPassMissionProgressViewController _path;
    private int _vaultActivations;

    public PassPathTests()
    {
        var pass = new QiroPassLiveOpData { EventId = "pass", Config = new([.. Enumerable.Range(0, Vault + 2).Select(CreateMission)]), State = new() { EventId = "pass" } };
        _game.Get<IQiroPassBalanceDataProvider>().SetPurchased("pass", true);
        _data = new()
        {
            Id = "pass", Missions = pass.Config.Missions!, Settings = new() { VaultFirstMissionIndex = Vault, VaultMaxSize = 120 }, PerkAssets = new Dictionary<string, Sprite?>(),
            RewardsController = _game.Services.Create<QiroPassRewardsController>(pass),
        };
        var vault = new QiroPassVaultViewController(_rows, _data).CreateVaultMission(isOpen: true, previousMissionIndex: 0, previousMissionProgress: 0);
        _path = new(_rows, _game.Get<IQiroPassBalanceDataProvider>(), _data, vault, firstMissionRewardCollected: true, () => _vaultActivations++);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The old border goes, the rows open, the new border comes, and the claims follow. On reaching
    /// row 5, the last ordinary one, no border comes and the vault is activated once instead. From
    /// 5 to 7 no ordinary row is left to open, so nothing plays.
    /// </summary>
    [Theory]
    [InlineData(0, 1, "border 0 off, row 1 opens, border 1 on, claim 1", 0)]
    [InlineData(1, 4, "border 1 off, row 2 opens, row 3 opens, row 4 opens, border 4 on, claim 2, claim 3, claim 4", 0)]
    [InlineData(4, 5, "border 4 off, row 5 opens, claim 5", 1)]
    [InlineData(3, 7, "border 3 off, row 4 opens, row 5 opens, claim 4, claim 5, claim 6, claim 7", 1)]
    [InlineData(5, 7, "", 0)]
    [InlineData(2, 2, "", 0)]
    public void The_line_opens_the_rows_that_it_passes(int from, int to, string played, int vaultActivations)
    {
        _path.ShowInitialProgress(from, ftueMissionJump: false);
        _game.Finish(_path.ShowProgress(from, to, CancellationToken.None));
        Assert.Equal((played, vaultActivations, false), (string.Join(", ", _rows.Played), _vaultActivations, _path.IsPlayingMissionProgressAnimation));
        // Rows get the vault's index as soon as the last ordinary mission is reached: a move to 4
        // gives 4, while moves to 5 and 7 both give 6.
        if (played != "")
            Assert.All(_rows.Data, row => Assert.Equal(Math.Min(to, Vault - 1) == Vault - 1 ? Vault : to, row.CurrentMission));
    }

    [Fact]
    public void A_buyer_who_stopped_the_line_still_sees_the_paid_side_open()
    {
        using var drag = new CancellationTokenSource();
        _path.ShowInitialProgress(1, ftueMissionJump: false);
        var line = _path.ShowProgress(1, 4, drag.Token);
        _game.Run(0.3);
        drag.Cancel();
        _game.Run(0.1);
        _path.UpdateMissionProgressInstantly(4);
        // A tween that is still active is compared as itself and fails against null; a missing or
        // stopped one passes.
        Assert.Equal((true, false, null), (line.IsCanceled, _path.IsPlayingMissionProgressAnimation, _path.AnimationProgressTween is { IsActive: true } moving ? moving : null));

        // The list must be emptied first: a Row stays silent about a paid claim while its free
        // claim is listed, and the paid steps would be missed.
        _rows.Played.Clear();
        _game.Finish(_path.UnlockQiroPassPath(4, CancellationToken.None));
        Assert.Equal(["paid 1", "paid 2", "paid 3"], _rows.Played.Where(step => step.StartsWith("paid")));
        Assert.All(_rows.Data, row => Assert.True(row.PremiumPassPurchased));
    }

    /// <summary>
    /// Mission 3, for example, runs from 30 to 40 points. Missions 6 and 7 hold 60 vault points
    /// each, together the vault's maximum of 120.
    /// </summary>
    private static QiroPassMission CreateMission(int index) =>
        new() { MissionIndex = index, StartPoint = index * 10, TargetPoint = (index + 1) * 10, IsBonusVault = index >= Vault, BonusVaultPoints = index >= Vault ? 60 : 0 };

    /// <summary>All rows are in sight, and tell what they play.</summary>
    private sealed class Rows : IQiroPassMissionsAdapter
    {
        public List<string> Played { get; } = [];

        public QiroPassMissionParams Parameters { get; } = new(QiroPassPathRewardsConfig.Default, null, null, null, null);

        public bool IsInitialized => true;

        public bool IsDragging => false;

        public IReadOnlyList<QiroPassMissionItemData> Data { get; private set; } = [];

        /// <summary>
        /// A new Row at each call is enough, because a row keeps nothing but its index and the
        /// shared list. From index 8 on there is no row.
        /// </summary>
        public QiroPassMissionRewardsViewHolder? GetRow(int itemIndex) => itemIndex < Vault + 2 ? new Row(Played, itemIndex) : null;

        public void SetQiroPassMissionItems(List<QiroPassMissionItemData> items) => Data = items;

        public void InitialScrollTo(int itemIndex) { }

        public void ScrollTo(int itemIndex, float viewportOffset, float itemPivot) { }

        public void Refresh(int itemIndex) { }
    }

    private sealed class Row(List<string> played, int index) : QiroPassMissionRewardsViewHolder
    {
        public override void UnloadVisualState() { }

        public override bool CanPresentModelType(QiroPassMissionItemData item) => true;

        public override Task UnlockMissionBorder() => Play($"border {index} off");

        public override Task LockMissionBorder() => Play($"border {index} on");

        public override Task PlayUnlockMissionIndexScenario() => Play($"row {index} opens");

        public override Task PlayFreeRewardClaimAppearScenario() => Play($"claim {index}");

        public override Task PlayPaidRewardClaimAppearScenario() => played.Contains($"claim {index}") ? Task.CompletedTask : Play($"paid {index}");

        /// <summary>
        /// The task is already finished, so a row adds no waiting time and the list shows the order
        /// of the calls.
        /// </summary>
        private Task Play(string what)
        {
            played.Add(what);
            return Task.CompletedTask;
        }
    }
}
