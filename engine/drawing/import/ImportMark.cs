using System.Reflection;
using System.Text;
using Tumble.Storage;

namespace Tumble.Drawing.Import;

/// <summary>Another number as soon as the code that imports models has changed: what older code has kept isn't taken any more.</summary>
static class ImportMark
{
    public static readonly uint Value = Checksum.Of(Encoding.ASCII.GetBytes(
        typeof(ImportMark).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(static mark => mark.Key == "Import").Value!));
}
