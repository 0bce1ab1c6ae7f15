using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Teams.CardAlbums.Views;

namespace Oravine.Game.Home.Lobby.Pages;

/// <summary>A closed album with a few of its cards, and a word on when it opens.</summary>
internal sealed class AlbumPlaceholder : Element
{
    private const float SceneryHeight = 445;

    private readonly Plate _lock = Marks.Lock(120);
    private readonly Label _news = new(name: "News") { Inset = default, Style = Lettering.OneLine(72, FontWeight.Black), Color = Palette.Caption };
    private readonly Label _explanation = new(name: "Explanation") { Size = new(820, 150), Style = Lettering.Plain(48), Color = Palette.Umber };

    public AlbumPlaceholder() : base("Placeholder")
    {
        Inset = default;
        UnlockText = new(name: "Unlock") { Inset = default, Style = _news.Style, Color = _news.Color, Active = false };
        UnlocksScenario = Saying(news: null, "ALBUM_COLLECT");
        ComingSoonScenario = Saying("ALBUM_COMING_SOON", "ALBUM_COLLECT");
        StayTunedScenario = Saying("ALBUM_STAY_TUNED", "ALBUM_NEXT_SEASON");

        var panel = new Panel(Text.Of("TAB_ALBUM"), onClose: null) { Size = new(1025, 1640), Offset = new(0, -20) };
        panel.AddScenery("headers/album", SceneryHeight);
        panel.Content =
        [
            AlbumParts.FannedCard("cards/ducks", -290, 20, 14), AlbumParts.FannedCard("cards/windmill", 290, 20, -14), AlbumParts.FannedCard("cards/balloon", 0, 110, 0),
            new Picture("icons/album") { Size = new(400), Offset = new(0, -130), Shadow = 14, Content = [_lock] },
            new Plate(Moulds.Card, "Sign") { Size = new(860, 170), Content = [new Slot { Inset = new(40, 40, 0, 14), Content = [UnlockText, _news] }] }
                .At(Side.Bottom, 0, 260),
            _explanation.At(Side.Bottom, 0, 84),
        ];
        (_lock.Anchor, _lock.Offset) = (Side.BottomRight, new(-60, 70));
        Content = [panel, UnlocksScenario, ComingSoonScenario, StayTunedScenario];
    }

    public LocalizedText UnlockText { get; }

    public ScenarioBase UnlocksScenario { get; }

    public ScenarioBase ComingSoonScenario { get; }

    public ScenarioBase StayTunedScenario { get; }

    /// <param name="news">None to tell when the album unlocks.</param>
    private Scenario Saying(string? news, string explanation) => new()
    {
        _ =>
        {
            _lock.Active = UnlockText.Active = news == null;
            (_news.Text, _explanation.Text) = (news == null ? default : Text.Of(news), Text.Of(explanation));
        },
    };
}
