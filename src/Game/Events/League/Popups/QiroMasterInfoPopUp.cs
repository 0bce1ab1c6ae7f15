/*
 * Shows a full-screen explanation page, drawn for one fixed size, and holds the command that opens
 * it. Build puts the dim, the page, the close button and the pop-up into one scene; the dim and
 * the button lead to the same close. Activate needs the injected controller, because whether the
 * player has joined decides which artwork and captions the appearance shows. The appearance places
 * its content in drawing coordinates and scales it as a whole to the size of its owner.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Home.Social.Leaderboards;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Events.League.Popups;

/// <summary>Explains the leaderboards, and to who has gone on into the rounds the crown.</summary>
public sealed class QiroMasterInfoPopUp : FastAndFullScreenPopUp
{
    public const string Name = "QiroMasterInfoPopUp";

    private readonly LeaderboardInfoAppearance _appearance = new();
    private QiroMasterController _controller = null!;

    public override string GetName() => Name;

    [Inject]
    public void Inject(QiroMasterController controller) => _controller = controller;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _appearance.Refresh(_controller.HasJoined());
        DoVisibleAsync().Forget();
    }

    public void OnExitButtonDown() => OnCloseButtonDown();

    [Template(UIData.TemplateFolder + Name), UIScreen]
    private static SceneObject Build()
    {
        var (popUp, dim) = (new QiroMasterInfoPopUp(), new Dim());
        dim.Clicked += popUp.OnExitButtonDown;
        var page = new Slot("Page") { Inset = default, Content = [popUp._appearance.Content, popUp._appearance] };
        return new Slot(Name) { Inset = default, Content = [dim, page, new PlayArea { new CloseButton(popUp.OnExitButtonDown).At(Side.TopRight, -36, -68) }, popUp] };
    }
}

/// <summary>Fits a page that is drawn for 1125 x 2436 into any display.</summary>
public sealed class LeaderboardInfoAppearance : Component, ILateUpdate
{
    private static readonly Vector2 Drawn = new(1125, 2436);

    private readonly Picture _artwork = new("league/info", "Artwork") { Inset = default };
    /// <summary>
    /// The owner's size at the last layout. LateUpdate compares against it, so the page is laid out
    /// again only after a change.
    /// </summary>
    private Vector2 _size;

    // Beside the three pictures of the artwork.
    private readonly Label[] _captions = [Caption(new(845, 625)), Caption(new(285, 1285)), Caption(new(845, 1950))];

    public LeaderboardInfoAppearance() => Content = new("Content")
    {
        Content = [_artwork, new Headline(Text.Of("LEAGUE_INFO_TITLE")) { Dock = Side.Top, Offset = new(0, -190) }, .. _captions],
    };

    public Slot Content { get; }

    public void Refresh(bool egt)
    {
        _artwork.Art = egt ? "league/info-crown" : "league/info";
        // Index counts from 0 but the keys from 1, so the three captions end in _1, _2 and _3, in
        // the order of the array.
        foreach (var (index, caption) in _captions.Index())
            caption.Text = Text.Of($"{(egt ? "LEAGUE_INFO_CROWN" : "LEADERBOARD_INFO")}_{index + 1}");
        RefreshLayout();
    }

    public void LateUpdate()
    {
        if (((Element)Owner).Rect.Size != _size)
            RefreshLayout();
    }

    /// <summary>
    /// Takes a point of the drawing with y counted downwards from the top left; the offset counts
    /// upwards, so (845, 625) becomes (845, -625).
    /// </summary>
    private static Label Caption(Vector2 middle) => new(name: "Caption")
    {
        Anchor = Side.TopLeft, Offset = new(middle.X, -middle.Y), Size = new(470, 320), Style = Lettering.Plain(54) with { Weight = FontWeight.Black }, Color = Color.White,
    };

    private void RefreshLayout()
    {
        _size = ((Element)Owner).Rect.Size;
        // An owner without an area would give a scale of zero or less. The size is already stored,
        // so LateUpdate tries again once it changes.
        if (_size.X <= 0 || _size.Y <= 0)
            return;
        (Content.Anchor, Content.Pivot, Content.Offset, Content.Size) = (Side.Center, Side.Center, Vector2.Zero, Drawn);
        // The smaller ratio keeps the whole page visible. An owner of 1080 x 1920 gives 0.96 and
        // about 0.788, so 0.788 is used and space stays free at the sides.
        Content.Scale = new(MathF.Min(_size.X / Drawn.X, _size.Y / Drawn.Y));
    }
}

/// <summary>Opens the explanation from a tab of the leaderboard.</summary>
public sealed class QiroMasterOpenInfoScreenCommand(LeaderboardToggleType leaderboardToggleType) : ICommand
{
    public void Execute()
    {
        UIContainer.Instance!.ScreenManager.OpenScreen(QiroMasterInfoPopUp.Name);
        SignalBus.Get<SendFeatureInfoPopupImpressionSignal>().Invoke(leaderboardToggleType);
    }
}
