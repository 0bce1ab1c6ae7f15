namespace Oravine.Game.Interface.Screens.Messages;

/// <summary>Tells the player, once in a run, that the disk has refused a save.</summary>
public sealed class SaveFailureNotice : ITickable
{
    private bool _hasTold;

    public void Tick()
    {
        // The screens change behind the curtain, and the pop-up would go with them.
        if (_hasTold || !Writes.HasFailed || UIContainer.Instance is not { Curtain.BlocksInput: false } root || root.ScreenManager.Peek() == null)
            return;
        _hasTold = true;
        root.ScreenManager.OpenScreen("GeneralErrorPopUp", new GenericErrorPopUpArguments(null, SomethingWentWrongPopUpType.SaveFailed));
    }
}

[RootInstaller]
public sealed class SaveFailureInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<SaveFailureNotice>().AsInterfaces();
}
