using System.Text.Json.Nodes;
using Oravine.Backend.Content;
using Oravine.Backend.Sockets;

namespace Oravine.Backend.Configuration;

/// <summary>The part of the configuration that travels over the socket: the rewards of the content packs.</summary>
internal sealed class AdditionalConfigDocument(BackendOptions options, Pushes pushes) : Document<JsonObject>(options, "additional-config"), ITopics
{
    public void Map(Topics topics) => topics.Hear("minigame", "getAdditionalConfig", frame => pushes.Send(frame.Sender, "additionalConfig", Value));

    protected override JsonObject Read(Member root)
    {
        var packs = root["ContentPacksRewards"];
        foreach (var pack in packs.IfPresent?.Items() ?? throw packs.Fault("must be a list"))
        {
            pack["Index"].Whole();
            pack["Name"].Text();
        }

        return root.Object();
    }
}
