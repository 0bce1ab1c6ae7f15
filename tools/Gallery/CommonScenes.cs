/*
 * Builds two pages out of views that the lobby and other features share. The icons page registers
 * a template for each picture, asks the icon service to show it in a place of the lobby, and
 * returns the slot that holds the lobby's places. The views page first sets marks through the
 * settings service and then lays out bars, rings, timers, sale badges and marked buttons. Each of
 * those comes from a small helper that builds a view and drives it into one state.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Tools.Gallery;

/// <summary>The views that many features share, each in its states.</summary>
internal static class CommonScenes
{
    /// <summary>Icons as features ask for them, in all places of the lobby.</summary>
    [Template("common/icons")]
    private static SceneObject Icons()
    {
        // The icons are asked for before the places are built further down, and nothing here
        // awaits the requests.
        var icons = QiroApplication.RootContainer.Resolve<IIconService>();
        Show("icons/cup", IconContainerType.LobbyLeft, new() { TimeLeft = new() { Value = TimeSpan.FromHours(52.5) }, BadgeCounter = new() { Value = 1 } });
        Show("icons/album", IconContainerType.LobbyLeft, new() { TimeLeft = new() { Value = TimeSpan.FromMinutes(307) }, BadgeIndicatorEnabled = new() { Value = true } });
        Show("icons/joker", IconContainerType.LobbyLeft, new() { TimeLeft = new() { Value = TimeSpan.FromSeconds(429) } });
        // No target is given, so the data carries 7 against FeatureData's default target of 10.
        Show("icons/piggy-bank", IconContainerType.LobbyRight, new() { Progress = new() { Value = 7 }, BadgeCounter = new() { Value = 12 } }, hasProgress: true);
        Show("icons/chest", IconContainerType.LobbyRight, new() { Progress = new() { Value = 3 }, TimeLeft = new() { Value = TimeSpan.FromHours(30) } }, hasProgress: true);
        Show("icons/gift", IconContainerType.LobbyRight, new());
        Show("icons/star", IconContainerType.LobbyTop, new() { TimeLeft = new() { Value = TimeSpan.FromMinutes(20) } });
        Show("icons/ticket", IconContainerType.LobbyBottom, new());
        Show("icons/card-pack", IconContainerType.LowerMiddle, new());
        Show("icons/plant-3", IconContainerType.LobbyBottomLeft, new() { BadgeCounter = new() { Value = 3 } });
        Show("icons/magnet", IconContainerType.LobbyBottomRight, new());
        return new Slot("Icons")
        {
            Inset = default,
            Content =
            [
                new Valley(),
                new BigButton("Level 12") { Dock = Side.Bottom, Offset = new(0, 310) },
                LobbyIcons.Places([new Tile("icons/plant-2")], [new Tile("stickers/garden")]), LobbyIcons.TopBadges(),
            ],
        };

        void Show(string picture, IconContainerType place, FeatureData data, bool hasProgress = false)
        {
            // The template has to be registered before the icon is asked for, under the very key
            // that the asset names: "icons/cup" becomes "icons/cup/icon".
            Templates.Register(picture + "/icon", () => IconTile.Make(picture, new(), hasTimer: true, hasProgress));
            // The picture doubles as the id. No picture is used twice on this page, so the ids
            // stay distinct.
            data.Id = picture;
            icons.ShowIcon(new AddressableAsset(picture + "/icon"), data, place).Forget();
        }
    }

    /// <summary>Bars, timers, a sale and the marks of the settings, each in its states.</summary>
    [Template("common/views")]
    private static SceneObject Views()
    {
        // Marks are set in the service and not on the buttons; the Marked helper later names only
        // the button whose mark it wants.
        var marks = QiroApplication.RootContainer.Resolve<ISettingsNotification>();
        marks.SetNotificationMark(SettingsButton.InvitePartner, 3);
        marks.SetNotificationMark(SettingsButton.None);
        var pressed = new BigButton("Pressed") { Size = new(400, 184) };
        // The button's own PressedScale is applied by hand, so it looks pressed without any touch.
        pressed.Scale = new(pressed.PressedScale);
        return new Slot("Views")
        {
            Inset = default,
            Content =
            [
                new Valley(),
                new Panel("Shared views")
                {
                    Size = new(1010, 1860),
                    Content =
                    [
                        new Column(40)
                        {
                            // The values are chosen for their edges: bars at 0, 3 and 10 of 10 are
                            // empty, partly filled and full, and the last timer has no time left.
                            Dock = Side.Top, Offset = new(0, -160),
                            Content =
                            [
                                Title("Progress"), Bar(0, 10), Bar(3, 10), Bar(10, 10),
                                new Row(60) { Content = [Ring(1, 4), Ring(3, 4), Countdown()] },
                                Title("Buttons"), new Row(40) { Content = [new BigButton("At rest") { Size = new(400, 184) }, pressed] },
                                Title("Time"),
                                new Row(30) { Content = [Timer(TimeSpan.FromHours(27)), Timer(TimeSpan.FromSeconds(95)), Timer(TimeSpan.Zero)] },
                                Title("Sale and marks"),
                                new Row(62) { Content = [Sale(true), Sale(false), Marked(SettingsButton.All), Marked(SettingsButton.InvitePartner), Marked(SettingsButton.None)] },
                            ],
                        },
                    ],
                },
            ],
        };
    }

    private static Label Title(string text) => new(text) { Style = Lettering.Plain(44), Color = Palette.Plum };

    private static ProgressBar Bar(int value, int total)
    {
        var shown = new ProgressBar();
        // The component holds no picture of its own. It is given the bar and the bar's label to
        // drive, and is then added to that same bar.
        var bar = new CommonProgressBar { Bar = shown, ProgressCountText = shown.Label };
        bar.SetRatio(value, total);
        shown.Add(bar);
        return shown;
    }

    private static Slot Ring(int value, int total) => Ring(new Label { Style = Lettering.Plain(48), Color = Palette.Plum }, bar => bar.SetRatio(value, total));

    /// <summary>
    /// Passing no label puts the clock picture in the middle of the ring.
    /// </summary>
    private static Slot Countdown() => Ring(null, bar => bar.PlayAnimationCountdown(6, 6));

    /// <summary>
    /// Stacks the ring from back to front: haze plate, coloured fill, paper centre, tip. The
    /// callback sets the bar's state before the bar joins the ring.
    /// </summary>
    private static Slot Ring(Label? count, Action<CommonProgressBar> show)
    {
        // The ring is 200 wide and the fill is inset by 10 on each side, which leaves the 180 that
        // the sprite is made for. The paper centre, inset by 40, covers the inner 120, so a band
        // 30 wide stays visible.
        var fill = new Picture(MouldPicture.ToSprite(new(Tone.Green) { Radius = 100 }, 180))
        {
            Inset = new(10), Mode = PictureMode.Filled, FillMethod = FillMethod.Radial360, FillOrigin = 2,
        };
        // An offset of 78 puts the knob on the visible band, which lies between 60 and 90 from the
        // centre.
        var tip = new Slot("Tip") { Content = [new Plate(new(Palette.Paper) { Radius = 20, Drop = 4 }) { Size = new(36), Offset = new(0, 78) }] };
        var bar = new CommonProgressBar { ProgressImageAlternative = fill, ProgressCountText = count, ProgressBarTip = tip };
        show(bar);
        var ring = new Slot("Ring")
        {
            Size = new(200),
            Content =
            [
                new Plate(new(Palette.Haze) { Radius = 100 }) { Inset = default }, fill,
                new Plate(new(Palette.Paper) { Radius = 100 }) { Inset = new(40) }, tip, bar,
            ],
        };
        // This must be the same label that the bar was given above, or the count would be written
        // to one that is not on the page.
        ring.Add(count ?? (Element)new Picture("icons/clock") { Size = new(90) });
        return ring;
    }

    private static Pill Timer(TimeSpan left)
    {
        var pill = new Pill("icons/clock", default);
        // The timer gets the pill's label to write to, which is why the pill is made without a
        // text.
        var timer = new TimerViewWithEnd(pill.Label, TimeFormatterKind.LegacyDurationFormatter);
        timer.BindTimer(new() { Value = left });
        pill.Add(timer);
        return pill;
    }

    private static Tile Sale(bool isOn)
    {
        var tile = new Tile("icons/shop") { Caption = "Store" };
        var badge = SaleBadgeAnimator.Make(Text.Of("SALE"), out var animator);
        badge.Anchor = Side.TopRight;
        tile.Add(badge);
        // The badge is built and added in both cases; isOn reaches only the animator.
        animator.SetShown(isOn);
        return tile;
    }

    private static SmallButton Marked(SettingsButton button)
    {
        var gear = SmallButton.WithIcon("icons/gear");
        gear.Add(SettingsNotificationMarkView.Make(button).At(Side.TopRight, 14, 14));
        return gear;
    }

    /// <summary>
    /// One class implements all the data interfaces these icons use, so a scene sets just the
    /// properties it wants to see.
    /// </summary>
    internal sealed class FeatureData : IIconData, ITimeData, IGenericBadgeCounterData, IGenericBadgeIndicatorData, IGenericProgressData
    {
        public string Id { get; set; } = "";

        public int Priority { get; set; }

        /// <summary>
        /// An icon that is given no time, such as the gift, keeps the largest value and not zero,
        /// which would be a time already run out.
        /// </summary>
        public BindableProperty<TimeSpan> TimeLeft { get; set; } = new() { Value = TimeSpan.MaxValue };

        public BindableProperty<int> BadgeCounter { get; init; } = new();

        /// <summary>
        /// Null unless a scene sets it, unlike the bindable properties around it, so readers have
        /// to allow for its absence.
        /// </summary>
        public BindableProperty<bool>? BadgeIndicatorEnabled { get; init; }

        public BindableProperty<int> Progress { get; set; } = new();

        public BindableProperty<int> TargetProgress { get; set; } = new() { Value = 10 };
    }
}
