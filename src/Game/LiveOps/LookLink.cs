using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;

namespace Oravine.Game.LiveOps;

/// <summary>Lets a button open the page that its look names as "link"; without one the button is not seen.</summary>
public sealed class LookLink : Component, ILookReader
{
    private readonly Button _button;
    private IBackendConfiguration _backend = null!;
    private string? _link;

    public LookLink(Button button)
    {
        (_button, button.Active) = (button, false);
        button.Clicked += Open;
    }

    [Inject]
    public void Inject(IBackendConfiguration backend) => _backend = backend;

    public void Read(JObject values)
    {
        _link = (string?)values["link"];
        _button.Active = _link != null;
    }

    private void Open() => _backend.OpenPage(_link);
}
