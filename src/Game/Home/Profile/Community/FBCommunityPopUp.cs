/*
 * Shows the invitation and passes the player's answer on. Activate makes a new CommunityController
 * for the occasion in the arguments, so injection must have happened before it. The join button
 * opens the group's link and then has the controller save and report the answer, while closing is
 * just reported. Build lays out the faces, the text and the button around the pop-up.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Home.Profile.Community;

/// <summary>On which occasion the invitation is shown.</summary>
public sealed class FBCommunityPopUpArguments(CommunityPopUpOpenLocation location, Action? onCompleteAction) : ScreenArguments(onCompleteAction)
{
    public CommunityPopUpOpenLocation CommunityPopUpOpenLocation => location;
}

/// <summary>Keeps and reports the player's answer to one invitation.</summary>
public sealed class CommunityController(CommunityPopUpOpenLocation location, ICommunityService community, ILevelAnalyticsService analytics)
{
    /// <summary>
    /// Joined means that the button was pressed; nothing here learns whether the player entered the
    /// group. Each press is reported again.
    /// </summary>
    public void OnJoin()
    {
        community.PlayerClickedJoin();
        analytics.SendCommunityPopUpButtonClickedStat($"{location}", community.GetPopUpShowCoolDown(), community.GetTotalPopUpDisplayCount());
    }

    /// <summary>
    /// Sent after a join as well, since joining leaves the pop-up open, so one invitation can
    /// report both a click and a close.
    /// </summary>
    public void OnClose() => analytics.SendCommunityPopUpCloseStat($"{location}", community.GetPopUpShowCoolDown(), community.GetTotalPopUpDisplayCount());
}

/// <summary>Invites the player to the players' group. It stays open while the group is looked at.</summary>
public sealed class FBCommunityPopUp : PopUp
{
    public const string Name = "FBCommunityPopUp";

    private ICommunityService _community = null!;
    private ILevelAnalyticsService _analytics = null!;
    private CommunityController _controller = null!;

    [Inject]
    public void Inject(ICommunityService community, ILevelAnalyticsService analytics) => (_community, _analytics) = (community, analytics);

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        // Missing or other arguments count as SessionStart, the enum's zero value.
        _controller = new((screenArguments as FBCommunityPopUpArguments)?.CommunityPopUpOpenLocation ?? default, _community, _analytics);
    }

    public void OnJoinButtonDown()
    {
        new OpenFacebookGroupCommand(_community).Execute();
        _controller.OnJoin();
    }

    public override void OnCloseButtonDown()
    {
        base.OnCloseButtonDown();
        _controller.OnClose();
    }

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var popUp = new FBCommunityPopUp();
        // The negative spacing lets the faces overlap, with the larger one in the middle.
        var faces = new Row(-36, "Faces") { Face(3, 220), Face(0, 290), Face(7, 220) };
        return MessageLayout.Build(
            popUp, Text.Of("COMMUNITY_TITLE"), faces, MessageLayout.Message(Text.Of("COMMUNITY_TEXT")), new BigButton(Text.Of("COMMUNITY_JOIN"), popUp.OnJoinButtonDown));
    }

    /// <summary>
    /// The picture leaves 8.8% free on each side for the frame: at a size of 290 it is about 239
    /// wide.
    /// </summary>
    private static Slot Face(int icon, float size) => new("Face")
    {
        Size = new(size),
        Content = [new Picture($"avatars/{icon}") { AnchorMin = new(0.088f), AnchorMax = new(0.912f) }, new Picture("frames/normal") { Inset = default }],
    };
}
