using Oravine.Game.Teams.Screens.Page;
using Oravine.Game.Teams.Screens.Popups;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Leaderboard;

/// <summary>A team over another screen. It holds a teams' page of its own.</summary>
public sealed class TeamsInfoOverlayPopupView : TeamsPopupView
{
    public const string Template = "UI/TeamsInfoOverlayPopupVariant";

    private const float FadeTime = 0.2f;

    private readonly TeamsScreen _screen;

    private TeamsInfoOverlayPopupView(TeamsScreen screen) => _screen = screen;

    /// <param name="summary">What is known of the team already.</param>
    public void Show(TeamData summary) => _screen.OpenOverlay(summary, CloseAsync);

    protected override Task PopIn()
    {
        var page = (Element)Owner;
        page.Alpha = 0;
        return page.FadeTo(1, FadeTime).Unscaled().Finished();
    }

    protected override Task PopOut() => ((Element)Owner).FadeTo(0, FadeTime).Unscaled().Finished();

    [Template(Template)]
    private static SceneObject Build()
    {
        var page = TeamsScreen.Build();
        var view = new TeamsInfoOverlayPopupView(page.Get<TeamsScreen>()!);
        return new Slot("Team overlay") { Inset = default, Tappable = true, Content = [page, new PlayArea { new CloseButton(view.Close).At(Side.TopRight, -36, -36) }, view] };
    }
}
