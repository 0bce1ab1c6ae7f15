using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Lobby.WelcomeBack;

/// <summary>Notes the start of a session in the lobby, and greets a player who was away for long.</summary>
public sealed class WelcomeBackGameAction(int priority) : GameAction(priority)
{
    private IWelcomeBackService _service = null!;

    [Inject]
    public void InjectService(IWelcomeBackService service) => _service = service;

    public override void Run()
    {
        base.Run();
        var isDue = _service.ShouldShowPopUp();
        _service.SaveLastLocalSessionDateTime();
        if (isDue && _service.GetGiftDataList() is { Count: > 0 } gifts)
            UIContainer.Instance!.ScreenManager.OpenScreen(WelcomeBackPopUp.Name, new WelcomeBackPopUpArguments(Complete, gifts));
        else
            Complete();
    }
}
