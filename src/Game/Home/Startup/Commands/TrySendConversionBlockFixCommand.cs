using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.League;

namespace Oravine.Game.Home.Startup.Commands;

/// <summary>After a login: reports that the player's block of converted league levels was repaired, and has the backend forget the damage.</summary>
/// <param name="leagues">Empty in a game without the league.</param>
public sealed class TrySendConversionBlockFixCommand(IReadOnlyList<IQiroMasterSocialService> leagues, VLMAnalytics stats) : ICommand
{
    private const string ConversionBlockId = "CON";

    private static QiroMasterPlayersBlocksModel Blocks => QiroMasterPlayersBlocksData.Instance.model;

    public static int GetConversionLevelCount() => Blocks.previousAndCurrentBlocks.Find(block => block.uniqueId == ConversionBlockId)?.levelCount ?? 0;

    public void Execute()
    {
        if (Blocks.isConversionBlockFixed && leagues is [var league, ..])
            Send(league).Forget(ErrorTags.Network);
    }

    private async Task Send(IQiroMasterSocialService league)
    {
        var count = GetConversionLevelCount();
        new StatSender("conversion_block_level_fix", stats).AddExtraStat("conversionLevelCount", count).Send();
        LiveEventAnalyticsService.Instance.SendConversionBlockLevelFixEvent(count);

        // Any other answer leaves the mark, and the next login asks again.
        if (await league.ClearCorruptedQiroMasterDataAsync() is not { IsSuccessful: false, ErrorType: ErrorType.AlreadyEnrolled })
            return;

        Blocks.isConversionBlockFixed = false;
        QiroMasterPlayersBlocksData.SaveData();
    }
}
