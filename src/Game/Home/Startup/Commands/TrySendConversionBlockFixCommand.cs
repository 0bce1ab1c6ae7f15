using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.League;
using Oravine.Game.Events.League.Backend;
using Oravine.Game.Events.League.Reports;

namespace Oravine.Game.Home.Startup.Commands;

/// <summary>After a login: reports that the player's block of converted league levels was repaired, and has the backend forget the damage.</summary>
public sealed class TrySendConversionBlockFixCommand(QiroMasterSocialService league, QiroMasterStatSender stats) : ICommand
{
    private static QiroMasterPlayersBlocksModel Blocks => QiroMasterPlayersBlocksData.Instance.model;

    public static int GetConversionLevelCount() => QiroMasterUtils.TryGetConversionBlockFrom(Blocks.previousAndCurrentBlocks, out var block) ? block.levelCount : 0;

    public void Execute()
    {
        if (Blocks.isConversionBlockFixed)
            Send().Forget(ErrorTags.Network);
    }

    private async Task Send()
    {
        var count = GetConversionLevelCount();
        stats.SendConversionBlockLevelFixEvent(count);
        LiveEventAnalyticsService.Instance.SendConversionBlockLevelFixEvent(count);

        // Any other answer leaves the mark, and the next login asks again.
        if (await league.ClearCorruptedQiroMasterDataAsync() is not { IsSuccessful: false, ErrorType: ErrorType.AlreadyEnrolled })
            return;

        Blocks.isConversionBlockFixed = false;
        QiroMasterPlayersBlocksData.SaveData();
    }
}
