using Oravine.Game.Events.MiniGames;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Events.Merge.Tutorials;

/// <summary>Makes the tutorial of one board-reveal event.</summary>
/// <param name="canShowBoardTutorial">Whether the board is in a state to be taught on.</param>
public delegate IBoardRevealTutorialController BoardRevealTutorialFactory(
    string eventId, IMiniGameLiveOpAssetController assets, IMiniGameCurrencyController currency, Func<bool> canShowBoardTutorial);

[RootInstaller]
public sealed class MergeTutorialsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<MergeChainGameTutorialFlowService>();
        bind.Single<TutorialFlowController<MergeChainGameTutorialFlowService>>();
        bind.Single<MergeChainGameTutorialController>().AsInterfacesAndSelf();
        bind.Single<BingoMergeTutorialController>().AsInterfaces();
        bind.Instance<BoardRevealTutorialFactory>((eventId, assets, currency, canShow) =>
            bind.Create<BoardRevealTriggeredTutorialController>(eventId, assets, currency, canShow));
    }
}
