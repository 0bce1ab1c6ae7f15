using Oravine.Game.Base.Common;

namespace Oravine.Game.Home.Profile;

/// <param name="AvatarId">The icon's number, or "facebook_avatar" for a picture from the social network.</param>
/// <param name="Source">"user" when the player changed the profile, "auto" when the game did.</param>
/// <param name="Type">"create" for the first profile of a player, else "update".</param>
/// <param name="FrameId">Empty where there is none, like the badge.</param>
public sealed record SocialProfileUpdatePayload(string Name, string AvatarId, string Source, string Type, string FrameId, string BadgeId);

/// <summary>Others see the player differently from now on.</summary>
public sealed class SocialProfileUpdateSignal : Signal<SocialProfileUpdatePayload>;

/// <summary>A sign-in gave the player a first profile.</summary>
public sealed class SocialProfileCreatedSignal : Signal;

/// <summary>The first save of a name and a face in this run, with the source of the latest request for them, if any.</summary>
public sealed class OnCredentialsEnteredSignal : Signal<string?>;

/// <param name="Reason">"Social" when a sign-in is offered there, "ImageUrl" when the player has a picture from the social network, else "None".</param>
public sealed record EditProfilePopupPayload(string Reason, bool IsConnected);

/// <summary>The player is about to edit the profile.</summary>
public sealed class EditProfilePopupSignal : Signal<EditProfilePopupPayload>;
