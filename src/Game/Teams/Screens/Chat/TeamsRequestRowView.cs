using Oravine.Game.Interface.Widgets;
using Oravine.Game.Teams.Screens.Rows;

namespace Oravine.Game.Teams.Screens.Chat;

/// <summary>A call to the team: who wants what stands on a coloured band, and what can be done about it below.</summary>
public abstract class TeamsRequestRowView : TeamsPlayerRowView
{
    private const float BandHeight = 88;
    private const float AvatarSize = 135;
    private const float CardSide = 200;
    private const float FarSide = 36;

    private static readonly Mould Ground = new(Color.White) { LipColor = Palette.Haze, Radius = 46, Lip = 14, Drop = 6, Blur = 8, DropColor = Palette.Deep.WithAlpha(0.18f) };

    private readonly Picture _loader = new("icons/loading", "Loading") { Size = new(76), Active = false, Content = [new LoadingCircle { PlaysOnEnable = true }] };

    /// <param name="tone">Of the band.</param>
    /// <param name="isOwn">Puts the player's picture on the right.</param>
    protected TeamsRequestRowView(string name, Tone tone, bool isOwn, float height)
        : base(new(name: "Name") { Style = Lettering.On(tone, 45) }, new(name: "Wish") { Style = Lettering.On(tone, 38) }, new(AvatarSize), name)
    {
        Size = new(0, height);
        PrimaryButton = new(" ", View, Tone.Green) { Name = "Answer", Size = new(262, 128), Content = [_loader] };
        var side = isOwn ? Side.TopRight : Side.TopLeft;
        (Avatar!.Dock, Avatar.Offset) = (side, new(isOwn ? -FarSide : FarSide, 0));
        Content =
        [
            new Plate(Ground, "Card")
            {
                Inset = isOwn ? new(FarSide, CardSide, 0, 0) : new(CardSide, FarSide, 0, 0),
                Content =
                [
                    new Picture("chat/tail", "Tail")
                    {
                        Anchor = side, Offset = new(isOwn ? 12 : -12, -52), Size = new(40, 64), Scale = new(isOwn ? -1 : 1, 1, 1), Color = Color.Lerp(tone.Top, tone.Bottom, 0.4f),
                    },
                    Across(new Plate(new(tone.Top, tone.Bottom) { Radius = Ground.Radius, Light = 5, LightColor = tone.Light }, "Band"), BandHeight + Ground.Radius, top: 0),
                    Across(new Picture(name: "Paper"), Ground.Radius + 2, top: BandHeight),
                    Across(new Picture(name: "Edge") { Color = tone.Lip }, 7, top: BandHeight - 7),
                    Across(new Row(14, "Title") { Align = Alignment.MiddleLeft, Padding = new(40, 0), Content = [PlayerName, Progress!] }, BandHeight - 8, top: 0),
                    Body,
                ],
            },
            Avatar,
        ];
    }

    /// <summary>The green one. When it can't be used, a tap on it tells why.</summary>
    protected SmallButton PrimaryButton { get; }

    /// <summary>Below the band.</summary>
    protected Slot Body { get; } = new("Body") { Inset = new(0, 0, BandHeight, 14) };

    protected override void ApplyPrimaryAvailability(bool available) => PrimaryButton.Tone = available ? Tone.Green : Tone.Off;

    protected void ShowLoading(bool isLoading)
    {
        (_loader.Active, PrimaryButton.Face.Active) = (isLoading, !isLoading);
        PrimaryButton.Interactable = !isLoading;
    }

    private static Element Across(Element element, float height, float top)
    {
        (element.AnchorMin, element.AnchorMax, element.Pivot, element.Size, element.Offset) = (Side.TopLeft, Side.TopRight, Side.Top, new(0, height), new(0, -top));
        return element;
    }
}
