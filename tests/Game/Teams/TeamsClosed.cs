using Oravine.Game.Teams.Screens;

namespace Oravine.Game.Tests.Teams;

/// <summary>Says whatever a test wants of the way to the teams.</summary>
internal record TeamsClosed : ITeamsTutorialService
{
    public event Action<bool>? GuidanceChanged { add { } remove { } }

    public virtual bool IsEnabled => true;

    public bool IsGuidanceActive => false;

    public string AccessState => "below_level";

    public virtual int UnlockLevel => 24;

    public virtual int? WinScreenUnlockProgress => null;

    public virtual bool IsUnlocked => false;

    public bool IsLevelUnlocked => IsUnlocked;

    public string LockedMessage => "Locked";

    public void RegisterBadge() { }

    public void UnregisterBadge() { }

    public bool TryOpenFromBadge() => IsUnlocked;
}
