namespace Oravine.Game.Teams.Screens.Chat;

/// <summary>The kinds of rows in the chat. One can't be used again for another.</summary>
public enum TeamsChatVariant
{
    SelfMessage = 0,
    OtherMessage = 1,
    Announcement = 2,
    JoinRequest = 3,
    LivesRequest = 4,
    SelfLivesRequest = 5,
    CardRequest = 6,
    SelfCardRequest = 7,
}
