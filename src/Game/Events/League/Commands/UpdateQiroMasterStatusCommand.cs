using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.League.Backend;

namespace Oravine.Game.Events.League.Commands;

/// <summary>Asks how long the league still runs, and plans its notifications by that.</summary>
public sealed class UpdateQiroMasterStatusCommand(
    QiroMasterSocialService backend, QiroMasterController controller, IOfflineService offline, IGameShutdownCancellationTokenProvider shutdown) : ICommand
{
    public void Execute()
    {
        if (!offline.IsOffline)
            Update(shutdown.Token).Forget();
    }

    private async Task Update(CancellationToken end)
    {
        var status = await backend.GetStatusAsync();
        if (!status.IsSuccessful || end.IsCancellationRequested)
            return;
        controller.State.UpdateFrom(status);
        controller.UpdateNotifications();
    }
}
