using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.LiveOps.GenericPopup;

namespace Oravine.Game.Home.Profile.Editing;

/// <summary>On an announcement of new faces: leads from its button to the profile's editor.</summary>
public sealed class AvatarSelectionPopupComponent : Component, IGenericPopupDataInitializable
{
    private const string Source = "new_avatars_choose_now";

    private IPlayerUIPublicInfoService _publicInfo = null!;
    private GenericPopupViewData _data = null!;

    [Inject]
    public void Inject(IPlayerUIPublicInfoService publicInfo) => _publicInfo = publicInfo;

    public void Initialize(GenericPopupViewData data) => _data = data;

    public void HandleData(object? data) => _data = data as GenericPopupViewData ?? _data;

    /// <summary>The editor comes before whatever waits behind the announcement.</summary>
    public void OnChooseNowButtonDown() => _publicInfo.OpenCredentialsPopup(Source, _data.Priority - 1);
}
