using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.Flow;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Home.Profile;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Widgets.Avatars;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Tournaments.Views;

/// <summary>What the templates of tournaments share. A theme's look brings pictures and texts for their parts.</summary>
internal static class TournamentLayout
{
    public const string Folder = "Tournaments/";
    public const string InfoButton = "Info";

    /// <summary>A pop-up that fills the play area, below its scenery, its name and its timer.</summary>
    public static Slot Page(string name, Component view, Element ground, Pill timer, Button info, CloseButton close, params Element[] content)
    {
        var title = new Headline("") { Label = { Name = "Title" } };
        var area = new PlayArea { Content = [ground, .. content, title.At(Side.Top, 0, -76), timer.At(Side.Top, 14, -256), info, close.At(Side.TopRight, -36, -68)] };
        return new(name) { Inset = default, Content = [new Dim(), area, view, new TournamentTexts()] };
    }

    public static SceneObject Panel(Component view, string name, Action? onClose, params Element[] content)
    {
        var popup = MessageLayout.BuildWithScenery(view, name, " ", onClose, "headers/tournament", content);
        popup.GetBelow<Headline>(inactive: true)!.Label.Name = "Title";
        popup.Add(new TournamentTexts());
        return popup;
    }

    public static SmallButton Info(Action onClick)
    {
        var button = SmallButton.WithIcon("icons/about", onClick, Tone.Blue);
        button.Name = InfoButton;
        button.At(Side.TopLeft, 36, -68);
        return button;
    }

    public static LocalizedText Words(string name, string key = "") =>
        new(key == "" ? default : Text.Of(key), name) { Size = new(820, 0), FitHeight = true, Style = Lettering.Plain(50), Color = Palette.Plum };

    /// <summary>Puts values into the text that the label has.</summary>
    public static void Fill(this LocalizedText label, params object?[] values) => label.SetLocalization(label.LocalizedKey, label.LocalizedKey, values);

    public static void Show(this ProfileAvatarView avatar, IPlayerIconService icons, LeaderboardUserProfile face, bool isPlayer = false) => avatar.ShowAvatar(
        icons.GetSocialAvatarOrIconAvatar(face.AvatarUrl, face.ProfilePicture), face.FrameIndex, isPlayer, face.AvatarBadgeId, face.AvatarIconId, face.AvatarFrameId);

    public static void Show(this ProfileAvatarView avatar, IPlayerIconService icons, LeaderboardEntryModel row) =>
        avatar.Show(icons, new(row.name, row.iconId, row.frameIndex, row.SocialAvatarUrl, row.AvatarBadgeId, row.AvatarIconId, row.AvatarFrameId), row.isPlayer);

    /// <summary>Whether the name is written in gold: the player's by the pass, another's by the frame.</summary>
    public static bool HasGoldenName(this LeaderboardEntryModel row, IPlayerUIPublicInfoService playerInfo) =>
        row.isPlayer ? playerInfo.PlayerUIInfoData.UseGoldenName : row.frameIndex is 1 or 2;

    public static void ShowOwn(this ProfileAvatarView avatar) => avatar.ShowAvatar(null, 0, isLocalPlayer: true);

    /// <summary>Plays a part of a view that may be closed at any time.</summary>
    public static void Play(Task show) => show.Forget(TournamentLiveOpConst.Tournament);

    // The league's tournament has no theme to download.
    [Template(TournamentLiveOpViewController.EgtAssets + LiveOpConst.Popup)]
    private static SceneObject BuildGoldTable() => Gild("Leaderboard");

    [Template(TournamentLiveOpViewController.EgtAssets + TournamentLiveOpConst.IntroPopup)]
    private static SceneObject BuildGoldJoin() => Gild("Join");

    [Template(TournamentLiveOpViewController.EgtAssets + TournamentLiveOpConst.EndPopup)]
    private static SceneObject BuildGoldResult() => Gild("Result");

    [Template(TournamentLiveOpViewController.EgtAssets + LiveOpConst.Info)]
    private static SceneObject BuildGoldHelp() => Gild("Help");

    [Template(TournamentLiveOpViewController.EgtAssets + LiveOpConst.Icon)]
    private static SceneObject BuildGoldBadge() => Gild("Badge");

    private static SceneObject Gild(string template)
    {
        var built = Templates.Create(Folder + template);
        (built as EventBadge)?.Icon.Art = "icons/cup-grand";
        if (built.GetBelow<Headline>(inactive: true) is { } title)
            (title.Tone, title.Text) = (Tone.Yellow, Text.Of("TOURNAMENT_GOLD_TITLE"));
        return built;
    }
}

/// <summary>Gives the labels that a look names under "texts" their keys.</summary>
internal sealed class TournamentTexts : Component, ILookReader
{
    public void Read(JObject values)
    {
        foreach (var (part, key) in values["texts"] as JObject ?? [])
        {
            if (Owner.Find(part) is LocalizedText keyed)
                keyed.SetLocalization($"{key}", $"{key}");
            else if (Owner.Find(part) is Label label)
                label.Text = Text.Of($"{key}");
        }
    }
}

/// <summary>Holds, unseen, a theme's picture for each round: the parts NAME1, NAME2 and so on.</summary>
public sealed class RoundPictures : Element
{
    private const int Rounds = 3;

    private readonly Picture[] _pictures;

    public RoundPictures(string name) : base($"{name} pictures")
    {
        _pictures = [.. Enumerable.Range(1, Rounds).Select(round => new Picture(null, $"{name}{round}"))];
        Active = false;
        Content = [.. _pictures];
    }

    /// <summary>A round without a picture has that of the last one with one.</summary>
    public void Dress(Picture picture, int round)
    {
        if (_pictures.Take(Math.Max(1, round)).LastOrDefault(each => each.Sprite != null) is { } found)
            picture.Sprite = found.Sprite;
    }
}
