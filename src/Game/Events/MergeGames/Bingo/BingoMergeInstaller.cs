using Oravine.Game.Events.MergeGames.Bingo.Strategy;
using Oravine.Game.Events.MergeGames.LiveOp;
using Oravine.Game.Events.MiniGames;

namespace Oravine.Game.Events.MergeGames.Bingo;

[RootInstaller]
public sealed class BingoMergeInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<BingoMergeKind>().AsInterfaces();
}

/// <summary>The bingo game among the mini-games. It is paid and fed with energy like the other merge games.</summary>
public sealed class BingoMergeKind : MergeGameKind<BingoMergeGameStrategy>
{
    public override string SubType => MiniGameConst.BingoMergeGameSubtype;
}
