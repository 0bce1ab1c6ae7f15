using Oravine.Game.Base.Localization;
using Oravine.Game.Interface.Widgets.Avatars;
using Oravine.Game.Teams.Screens.Rows;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Chat;

namespace Oravine.Game.Teams.Screens.Chat;

/// <summary>What a player has said, in a bubble beside the player's picture.</summary>
public sealed class TeamsChatRowView : Element
{
    private const float AvatarSize = 135;
    private const float BubbleSide = 200;
    private const float Padding = 40;
    private const float TopPadding = 78;
    private const float BottomPadding = 36;
    private const float TimeHeight = 40;
    private const float TimeWidth = 210;
    private const float MinimumWidth = 380;

    private static readonly Mould OthersBubble = Moulds.Card with { Radius = 46, Drop = 6, Blur = 8 };
    private static readonly Mould OwnBubble = new(Color.Hex("#EAFBE4"), Color.Hex("#D3F5CB"))
    {
        LipColor = Color.Hex("#A5E3A8"), Radius = 46, Lip = 14, Drop = 6, Blur = 8, DropColor = Palette.Deep.WithAlpha(0.18f),
    };
    private static readonly TextStyle NameStyle = Lettering.Heavy(43) with { Align = TextAlign.Left };
    private static readonly TextStyle TimeStyle = Lettering.OneLine(33) with { Align = TextAlign.Right };

    private readonly PlayerNameStyle _nameStyle = new();
    private readonly bool _isOwn;
    private readonly Button _bubble;
    private readonly Label _sender;
    private readonly Label _body = new(name: "Message") { Dock = Side.TopLeft, Offset = new(Padding, -TopPadding), Style = TeamsChatTextMeasure.Style, Color = Palette.Deep, RichText = false };
    private readonly Label _time;
    private readonly TeamsAvatarView _playerAvatar;
    private Action<string>? _report;

    public TeamsChatRowView(bool isOwn) : base(isOwn ? "Own message" : "Message")
    {
        _isOwn = isOwn;
        var ground = isOwn ? OwnBubble : OthersBubble;
        _sender = new(name: "Sender")
        {
            Dock = Side.TopLeft, Offset = new(Padding, -22), Size = new(TeamsChatTextMeasure.MaxWidth, 54), Style = NameStyle,
            Color = isOwn ? Tone.Green.Lip : Palette.Caption, RichText = false,
        };
        _time = new(name: "Time") { Dock = Side.BottomRight, Offset = new(-Padding + 6, 30), Size = new(TimeWidth, TimeHeight), Style = TimeStyle, Color = isOwn ? Tone.Green.Lip : Palette.Lilac };
        var side = isOwn ? Side.TopRight : Side.TopLeft;
        var tail = new Picture("chat/tail", "Tail") { Anchor = side, Offset = new(isOwn ? 12 : -12, -66), Size = new(40, 64), Scale = new(isOwn ? -1 : 1, 1, 1), Color = ground.Top };
        _bubble = new(isOwn ? "Own bubble" : "Bubble", () => _report?.Invoke(MessageId!))
        {
            Dock = side, Offset = new(isOwn ? -BubbleSide : BubbleSide, 0), PressedScale = 0.98f, AnswersHover = false,
            Content = [new Plate(ground, "Ground") { Inset = default }, tail, _sender, _body, _time],
        };
        _playerAvatar = new(AvatarSize) { Dock = side, Offset = new(isOwn ? -36 : 36, 0) };
        Content = [_bubble, _playerAvatar];
    }

    /// <summary>Null until a message is shown.</summary>
    public string? MessageId { get; private set; }

    /// <summary>What a tooltip about the message points at.</summary>
    public Element Bubble => _bubble;

    /// <summary>The height of the row that shows a text.</summary>
    public static float HeightOf(string text)
    {
        var size = TeamsChatTextMeasure.Of(TeamsNativeEmojiText.PreprocessText(text));
        return MathF.Max(AvatarSize + 12, TopPadding + size.Size.Y + (HasRoomForTime(size) ? 0 : TimeHeight) + BottomPadding);
    }

    /// <summary>How long ago something happened.</summary>
    /// <param name="milliseconds">Since 1970.</param>
    public static string Age(long milliseconds)
    {
        var seconds = Math.Max(0, TeamsTime.DeviceNow - milliseconds) / 1000;
        if (seconds < 60)
            return LocalizationUtil.GetTranslationOrDefault("teams_chat_message_timestamp_now", "now");

        var age = seconds switch
        {
            < 3600 => $"{seconds / 60}m",
            < 86400 => $"{seconds / 3600}h{Rest(seconds / 60 % 60, "m")}",
            _ => $"{seconds / 86400}d{Rest(seconds / 3600 % 24, "h")}",
        };
        return $"{age} {LocalizationUtil.GetTranslationOrDefault("teams_chat_message_timestamp_ago", "ago")}";

        static string Rest(long amount, string unit) => amount > 0 ? $" {amount}{unit}" : "";
    }

    /// <param name="report">Called with the message's id by a tap on it; none for a message that can't be reported.</param>
    /// <param name="user">The sender as the team knows them now.</param>
    public void Show(TeamChatMessage message, Action<string>? report, UserInfo? user, Action? viewProfile)
    {
        MessageId = message.Id;
        _report = _isOwn || message.IsPending ? null : report;
        _bubble.Tappable = _report != null;

        var profile = TeamsPlayerDisplayInfo.Resolve(user ?? message.SenderProfile, _isOwn);
        _nameStyle.Apply(_sender, _isOwn, profile?.FrameIndex ?? 0);
        _sender.Text = !string.IsNullOrWhiteSpace(profile?.NickName) ? profile.NickName : _isOwn ? TeamsText.Get("You") : message.SenderName;
        _time.Text = message.IsPending ? TeamsText.Get("Sending…") : Age(message.CreatedAt);
        _playerAvatar.Show(profile, _isOwn);
        _playerAvatar.SetProfileAction(viewProfile);
        ResizeMessage(TeamsNativeEmojiText.PreprocessText(message.Text));
    }

    private static bool HasRoomForTime(TeamsChatTextSize size) => size.LastLine + TimeWidth <= TeamsChatTextMeasure.MaxWidth;

    private void ResizeMessage(string text)
    {
        var size = TeamsChatTextMeasure.Of(text);
        var lastLine = HasRoomForTime(size) ? size.LastLine + TimeWidth : 0;
        var width = MathF.Max(MathF.Max(size.Size.X, lastLine), MathF.Min(_sender.Letters.PreferredWidth, TeamsChatTextMeasure.MaxWidth));
        (_body.Text, _body.Size) = (text, new(TeamsChatTextMeasure.MaxWidth, size.Size.Y));
        _bubble.Size = new(MathF.Max(MinimumWidth, width + 2 * Padding), HeightOf(text));
    }
}

/// <summary>Something that happened in the team.</summary>
public sealed class TeamsAnnouncementRowView : Element
{
    public const float Height = 70;

    private static readonly Mould Ground = new(Palette.Haze.WithAlpha(0.9f)) { Radius = 100 };

    private readonly Label _text = new(name: "Announcement") { Inset = new(44, 44, 0, 3), Style = Lettering.OneLine(40), Color = Palette.Plum, RichText = false };
    private readonly Plate _ground;

    public TeamsAnnouncementRowView() : base("Announcement row") =>
        Add(_ground = new(Ground) { Size = new(0, Height), Content = [_text] });

    public void Show(string text)
    {
        _text.Text = TeamsNativeEmojiText.PreprocessText(text);
        _ground.Size = new(Math.Clamp(_text.Letters.PreferredWidth + 100, 420, 1000), Height);
    }
}
