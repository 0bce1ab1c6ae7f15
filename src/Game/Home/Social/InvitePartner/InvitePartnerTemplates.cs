using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Promotions.Looks;
using Oravine.Game.Economy.Promotions.Views;
using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.Interface.Tutorials.Targets;

namespace Oravine.Game.Home.Social.InvitePartner;

/// <summary>What the looks of the event's bundle build on: the pop-up, and the three canvases of its tutorial.</summary>
internal static class InvitePartnerTemplates
{
    private const string Folder = PromotionTemplates.Folder + "InvitePartner";
    private const string LevelsTarget = "invite_partner_levels";
    private const string PartnersTarget = "invite_partner_partners";
    private const string InviteTarget = "invite_partner_invite";
    private const float CellWidth = 172;
    private const float PartnerWidth = OfferCards.Width - 3 * (CellWidth + Gap);
    private const float Gap = 16;
    private const float AvatarSize = 110;

    [Template(Folder)]
    private static SceneObject PopUp()
    {
        var (list, partners) = PromotionTemplates.List(height: 1060);
        var titles = new Row(Gap, "Levels") { Dock = Side.Right };
        var provider = new OfferViewProvider(new PromotionOffersPoolData(0, () => OfferCards.LaneCell(isGolden: false, CellWidth), partners));
        list.Add(provider);

        InvitePartnerPopupView view = null!;
        var invite = new SmallButton(Text.Of("INVITE_FRIENDS"), () => view.OnInviteFriendsClicked(), Tone.Green, "icons/mail") { Name = "Invite friends", Size = new(640, 140) };
        view = new()
        {
            OfferViewProvider = provider, OffersBaseContainer = partners, ScrollRect = list, GroupContainer = partners, GroupPrefab = new("Partner", Partner),
            LevelTitlePrefab = new("Level", LevelTitle), LevelTitleContainer = titles, EntranceDelayMs = 20,
        };
        var header = new Slot("Levels to reach") { Size = new(OfferCards.Width, 76), Content = [titles, new TutorialObject(LevelsTarget)] };
        list.Add(new TutorialObject(PartnersTarget));
        return PromotionTemplates.Frame(view, PromotionTemplates.Hint(), header, list, TutorialObject.On(invite, InviteTarget));
    }

    private static LevelTitleView LevelTitle()
    {
        var text = new LocalizedText(name: "Level") { Inset = new(8, 8, 0, 4), Style = Lettering.On(Tone.Violet, 40) with { AutoSize = true, MinSize = 24 } };
        var view = new LevelTitleView(text);
        _ = new Plate(new(Tone.Violet) { Radius = 28, Lip = 8 }, "Level title") { Size = new(CellWidth, 72), Content = [text, view] };
        return view;
    }

    private static PartnerView Partner()
    {
        var avatar = new FriendAvatar(AvatarSize) { Anchor = Side.Left, Offset = new(AvatarSize / 2 + 4, 0) };
        var level = new LocalizedText(name: "Partner level") { Style = Lettering.OneLine(34) with { Align = TextAlign.Left }, Color = Palette.WarmCaption };
        var name = new LocalizedText(name: "Partner name") { Style = Lettering.OneLine(38) with { Align = TextAlign.Left, Wrap = true, MinSize = 18 }, Color = Palette.Plum, RichText = false };
        (name.Inset, level.Inset) = (new(AvatarSize + 20, 4, 50, LaneLooks.RowHeight - 102), new(AvatarSize + 20, 4, 102, LaneLooks.RowHeight - 150));
        var active = new Slot("Partner") { Inset = default, Content = [avatar, level, name] };

        // Only the button below the list calls; an open place invites, too.
        PartnerView view = null!;
        var plus = new Button("Invite a partner", () => view.OnInviteFriendsClicked())
        {
            Size = new(PartnerWidth - 12, 176),
            Content =
            [
                new Picture("friends/open-place") { Inset = default },
                new Label("+") { Inset = new(0, 0, 12, 60), Style = Lettering.Heavy(100), Color = Palette.Lilac },
                new Label(Text.Of("PARTNER_OPEN_PLACE")) { Inset = new(20, 20, 104, 22), Style = Lettering.Heavy(38), Color = Palette.Violet },
            ],
        };
        var future = new Slot("Open place") { Inset = default, Content = [plus] };
        var removed = new Label(Text.Of("PARTNER_GONE"), "Gone") { Inset = new(8), Style = Lettering.Plain(34), Color = Palette.Umber };

        var missions = new Row(Gap, "Rewards") { Dock = Side.Right };
        var who = new Slot("Who") { Size = new(PartnerWidth, LaneLooks.RowHeight), Dock = Side.Left, Content = [active, future, removed] };
        view = new()
        {
            Containers = [new(0, missions)], LevelText = level, NameText = name, ProfileAvatar = avatar,
            ActivePartnerHolder = active, FuturePartnerHolder = future, RemovedPartnerHolder = removed,
        };
        _ = new Slot("Partner row") { Size = new(OfferCards.Width, LaneLooks.RowHeight), Content = [who, missions, view] };
        return view;
    }

    [Template(Folder + "Lesson1")]
    private static SceneObject LobbyLesson() => TutorialCanvas.Build("Partner lesson in the lobby", Step(TutorialIdMap.InvitePartnerFtueStep1, 1, SettingsScreenOpenButton.LobbyTarget));

    [Template(Folder + "Lesson2")]
    private static SceneObject MenuLesson() => TutorialCanvas.Build("Partner lesson in the menu", Step(TutorialIdMap.InvitePartnerFtueStep2, 2, HamburgerMenuPopup.PartnersTarget));

    [Template(Folder + "Lesson3")]
    private static SceneObject PopUpLesson() => TutorialCanvas.Build(
        "Partner lesson",
        Step(TutorialIdMap.InvitePartnerFtueStep3, 3, PartnersTarget), Step(TutorialIdMap.InvitePartnerFtueStep4, 4, LevelsTarget),
        Step(TutorialIdMap.InvitePartnerFtueStep5, 5, InviteTarget) with { IsOnlyShown = true, Exercise = Invite });

    private static void Invite(Subscriptions listeners, Action onDone) => listeners.On<OpenInviteFriendsDialogSignal>(onDone);

    private static CanvasStep Step(string id, int number, string target) =>
        new(Text.Of($"PARTNER_LESSON_{number}"), target) { Id = id, Description = $"step_{number}", Source = InvitePartnerConstants.InvitePartnerTag };
}
