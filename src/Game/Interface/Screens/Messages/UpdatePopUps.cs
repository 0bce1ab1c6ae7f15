using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Interface.Screens.Messages;

/// <summary>Where a newer version of the game can be had; the login tells.</summary>
public sealed class UpdatePopupModel
{
    public string? UpdateUrl { get; set; }
}

/// <summary>Shows the page from which the game is updated.</summary>
public sealed class UpdateCommand : ICommand
{
    private readonly string? _updateUrl = ServiceLocator.Get<UpdatePopupModel>()?.UpdateUrl;

    public void Execute()
    {
        // The address comes from outside, and a shell would also start a local program.
        if (Uri.TryCreate(_updateUrl, UriKind.Absolute, out var address) && address.Scheme == Uri.UriSchemeHttps)
            Links.Open(_updateUrl!);
        else
            CoreLogger.LogError($"Tried to update update url {_updateUrl} but the url is null. user will not be able to open the app store");
    }
}

[RootInstaller]
public sealed class UpdateInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<UpdatePopupModel>();
}

/// <summary>A feature needs a newer version of the game.</summary>
public sealed class UpdatePopUp : PopUp
{
    public override string GetName() => "UpdatePopUp";

    [Template("Screens/UpdatePopUp")]
    private static SceneObject Build() => MessageLayout.Build(
        new UpdatePopUp(), Text.Of("UPDATE_AVAILABLE_HEADER_TEXT"), MessageLayout.Icon("icons/download"), MessageLayout.Message(Text.Of("UPDATE_AVAILABLE_TEXT")),
        new BigButton(Text.Of("UPDATE_BUTTON"), () => new UpdateCommand().Execute()));
}

/// <summary>A level holds something that only a newer version of the game can play.</summary>
public sealed class LevelUpdatePopup : PopUp
{
    private int _boardId;

    private static LiveEventAnalyticsService Analytics => LiveEventAnalyticsService.Instance;

    public override string GetName() => "LevelUpdatePopup";

    /// <summary>Called by who has opened it.</summary>
    /// <param name="errorMessage">Why the board can't be played.</param>
    public void Initialize(string errorMessage, int boardId)
    {
        _boardId = boardId;
        Analytics.SendLevelCompatibilityPopupShownStat(errorMessage, boardId);
    }

    public override void OnCloseButtonDown()
    {
        Analytics.SendLevelCompatibilityPopupClosedStat();
        base.OnCloseButtonDown();
    }

    private void OnUpdateButtonDown()
    {
        new UpdateCommand().Execute();
        Analytics.SendLevelCompatibilityPopupButtonClickedStat(_boardId);
    }

    [Template("Screens/LevelUpdatePopup")]
    private static SceneObject Build()
    {
        var popUp = new LevelUpdatePopup();
        var built = MessageLayout.Build(
            popUp, Text.Of("UPDATE_AVAILABLE_HEADER_TEXT"), MessageLayout.Icon("icons/game"), MessageLayout.Message(Text.Of("LEVEL_UPDATE_TEXT")),
            new BigButton(Text.Of("UPDATE_BUTTON"), popUp.OnUpdateButtonDown));
        built.GetBelow<Dim>()!.Clicked += popUp.OnCloseButtonDown;
        return built;
    }
}
