using Oravine.Game.Teams.CardAlbums;
using Oravine.Game.Teams.CardAlbums.Views;
using Oravine.Game.Teams.Screens.Chat;
using Oravine.Game.Teams.Screens.Texts;

namespace Oravine.Game.Teams.Screens.Cards;

/// <summary>Somebody asks the team for a card. The one who gives it sees a sign of thanks before the row folds up.</summary>
public sealed class TeamsCardRequestRowView : TeamsRequestRowView
{
    public const float Height = 490;

    /// <summary>From the gift until the row is gone.</summary>
    public const float DonationSuccessSeconds = RiseSeconds + HoldSeconds + CollapseSeconds;

    private const float RiseSeconds = 0.25f;
    private const float HoldSeconds = 0.75f;
    private const float CollapseSeconds = 0.3f;
    private const float RiseDistance = 45;
    private const float CardScale = 0.86f;
    private const float AnswersSide = 238;

    private static readonly Mould Sky = new(Color.Hex("#CBE9FF"), Color.Hex("#E3F2FF")) { Radius = 34, Rays = Color.White.WithAlpha(0.5f) };

    private readonly CardView _card = CardView.Build();
    private readonly Pill _timer = Pill.Timer();
    private readonly Label _dailyLimit = new(name: "Daily limit") { Size = new(380, 50), Style = Lettering.OneLine(38), Color = Palette.Violet };
    private readonly Column _answers = new(26, "Answers") { Anchor = Side.Right, Offset = new(-AnswersSide, 0) };
    private readonly Picture _sent = new("icons/tick", "Sent") { Anchor = Side.Right, Size = new(230), Shadow = 8, Active = false };
    private readonly bool _isOwn;
    private (string Album, string Card) _shown;

    public TeamsCardRequestRowView(bool isOwn) : base(isOwn ? "Own card request" : "Card request", Tone.Blue, isOwn, Height)
    {
        _isOwn = isOwn;
        (PrimaryButton.Name, PrimaryButton.Size, PrimaryButton.Active) = ("Send card", new(360, 136), !isOwn);
        (_timer.Size, _timer.MinSize) = (new(270, 66), new(270, 66));
        var place = new Slot("Card place") { Anchor = Side.Left, Offset = new(190, -6), Scale = new(CardScale), EulerAngles = new(0, 0, 4), Content = [_card.Element] };
        Body.Add(new Plate(Sky, "Sky")
        {
            Inset = new(22), Content = [place, _answers, _sent],
        });
        _answers.Content = [_timer, PrimaryButton, _dailyLimit];
    }

    /// <summary>How much of its height a row still has so many seconds after the gift.</summary>
    public static float DonationSuccessScale(float elapsed)
    {
        var part = Math.Clamp((elapsed - RiseSeconds - HoldSeconds) / CollapseSeconds, 0, 1);
        return 1 - part * part * (3 - 2 * part);
    }

    public void ShowCard(string albumId, CardViewData data, Color setColor)
    {
        if (_shown == (albumId, data.Id))
            return;
        _shown = (albumId, data.Id);
        var shown = data.Copy();
        (shown.IsExists, shown.IsNew.Value) = (true, false);
        _card.Initialize(shown, setColor, showDuplicatesBadge: false, showMissingCardFrame: false, isClickable: false).Forget();
    }

    public void ShowTimeRemaining(string text) => _timer.Text = text;

    /// <param name="text">Empty where no limit holds.</param>
    public void SetDailyLimit(string text) => (_dailyLimit.Active, _dailyLimit.Text) = (text.Length > 0, text);

    public void SetDonationState(bool isLoading)
    {
        PrimaryButton.Text = TeamsText.Get("Send");
        ShowLoading(isLoading);
    }

    /// <param name="elapsed">Seconds since the gift; negative while nothing was given.</param>
    public void ShowDonationSuccess(float elapsed)
    {
        var isSent = elapsed >= 0 && !_isOwn;
        (_sent.Active, _answers.Active) = (isSent, !isSent);
        var scale = isSent ? DonationSuccessScale(elapsed) : 1;
        Scale = new(scale);
        if (!isSent)
            return;

        var missing = MathF.Pow(1 - MathF.Min(elapsed / RiseSeconds, 1), 3);
        (_sent.Offset, _sent.Scale) = (new(-AnswersSide, -RiseDistance * missing), new(1 - missing / 2));
    }
}
