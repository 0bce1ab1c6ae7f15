using System.Net.Mime;
using System.Text;
using Newtonsoft.Json;

namespace Oravine.Game.Base.Network.Messages;

/// <summary>A message's body that holds an object as JSON.</summary>
public sealed class JsonContent(object? value, JsonSerializerSettings settings) : StringContent(Json.Write(value, settings), Encoding.UTF8, MediaTypeNames.Application.Json);
