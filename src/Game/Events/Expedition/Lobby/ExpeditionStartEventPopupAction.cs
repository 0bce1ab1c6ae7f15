using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.Progress;

namespace Oravine.Game.Events.Expedition.Lobby;

/// <summary>Invites the player into the event, once.</summary>
/// <param name="cToken">Ends with the session.</param>
public sealed class ExpeditionStartEventPopupAction(IExpeditionPlayerDataModel playerDataModel, CancellationToken cToken, int priority) : GameAction(priority)
{
    private IExpeditionStartEventPopupController _popupController = null!;

    public override bool ShouldBlockFlow => true;

    [Inject]
    public void InjectPopup(IExpeditionStartEventPopupController popupController) => _popupController = popupController;

    public override void Run()
    {
        base.Run();
        Show().Forget("Expedition");
    }

    private async Task Show()
    {
        try
        {
            if (cToken.IsCancellationRequested || playerDataModel.IsStartEventPopupShown)
                return;
            playerDataModel.IsStartEventPopupShown = true;
            await _popupController.ShowUntilClosedAsync();
        }
        finally
        {
            Complete();
        }
    }
}
