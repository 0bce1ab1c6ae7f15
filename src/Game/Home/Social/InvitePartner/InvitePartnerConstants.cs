namespace Oravine.Game.Home.Social.InvitePartner;

public static class InvitePartnerConstants
{
    /// <summary>The type of the event, and the tag of its log lines.</summary>
    public const string InvitePartnerTag = "invite_partner";

    /// <summary>A group whose partner has joined.</summary>
    public const string ActivePartnerType = "activeGroup";

    /// <summary>A group that still waits for a partner.</summary>
    public const string FuturePartnerType = "futureGroup";

    public const string InvitePartnerTutorialPart1 = "InvitePartnerFtuePart1";
    public const string InvitePartnerTutorialPart2 = "InvitePartnerFtuePart2";
    public const string InvitePartnerTutorialPart3 = "InvitePartnerFtuePart3";
    public const int InvitePartnerTutorialTotalSteps = 3;

    /// <summary>Seconds after which the tutorial gives the input back, whatever happens.</summary>
    public const float InvitePartnerInputLockTimeout = 5;
}
