using Oravine.Game.Teams.CardAlbums;
using Oravine.Game.Teams.CardAlbums.Views;
using Oravine.Game.Teams.Screens.Popups;
using Oravine.Game.Teams.Screens.Rows;
using Oravine.Game.Teams.Screens.Texts;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Cards;

/// <summary>Asks whether this card shall go to this team mate.</summary>
public sealed class TeamsCardDonationPopupView : TeamsConfirmationPopupView
{
    public const string Asset = "TeamsCardDonationPopup";

    private const float CardScale = 1.15f;

    private readonly CardView _card = CardView.Build();
    private readonly TeamsAvatarView _recipientAvatar = new(210);
    private readonly Label _recipientName = new(name: "Recipient") { Size = new(320, 64), Style = Lettering.Heavy(46), Color = Palette.Plum, RichText = false };

    private TeamsCardDonationPopupView() => (CancelConfirmationButton.Active, ConfirmationText.RichText) = (false, false);

    /// <param name="name">As the team knows the recipient.</param>
    /// <returns>Ends when the card's picture is there.</returns>
    public Task Show(CardViewData card, Color setColor, string name, UserInfo? recipient)
    {
        _recipientName.Text = name;
        _recipientAvatar.Show(recipient, isLocalPlayer: false);
        ConfirmationText.Text = TeamsText.Get("You are about to send this card to {0}", name);
        var shown = card.Copy();
        shown.IsNew.Value = false;
        return _card.Initialize(shown, setColor, showDuplicatesBadge: true, showMissingCardFrame: false, isClickable: false);
    }

    [Template(TeamsScreenPopupController.AssetFolder + Asset)]
    private static SceneObject Build()
    {
        var view = new TeamsCardDonationPopupView();
        view.ConfirmButton.Text = TeamsText.Label("Continue");
        var place = new Slot("Card place") { Size = CardView.Size * CardScale, MinSize = CardView.Size * CardScale, Content = [new Slot { Scale = new(CardScale), Content = [view._card.Element] }] };
        var trade = new Row(30, "Trade")
        {
            Content = [place, new Picture("icons/next") { Size = new(100), Color = Palette.Green, Shadow = 4 }, new Column(16) { Content = [view._recipientAvatar, view._recipientName] }],
        };
        return view.Build("Send card", TeamsText.Label("Send Card"), trade);
    }
}
