/*
 * Writes one text file of licence notices from the package folders it is given. Write finds the
 * .nuspec files, Of turns each into a heading followed by the licence texts lying beside it, and
 * the fixed notices in Unnamed join them as one more entry.
 */
using System.Xml.Linq;

namespace Bake;

/// <summary>Under which terms others have made what a published game brings along, as their packages say.</summary>
static class Licences
{
    /// <summary>What is compiled into native libraries, as their symbols tell, although their packages name none of it.</summary>
    const string Unnamed = """

        Inside SkiaSharp:
        Wuffs, Copyright The Wuffs Authors, Apache-2.0
        Vulkan Memory Allocator, Copyright (c) 2017-2025 Advanced Micro Devices, Inc., MIT
        D3D12 Memory Allocator, Copyright (c) 2019-2025 Advanced Micro Devices, Inc., MIT
        SPIRV-Cross, Copyright 2015-2021 Arm Limited, Apache-2.0

        Inside SDL:
        yuv2rgb, Copyright 2016 Adrien Descamps, BSD-3-Clause
        HIDAPI, Copyright 2009 Alan Ott, Signal 11 Software, BSD-3-Clause
        EDID parser, Copyright 2007 Red Hat, Inc., MIT
        Letters of keys, Copyright (C) 1994-2003 The XFree86 Project, Inc., MIT
        Wayland protocols, Copyright 2008-2018 Kristian Høgsberg, Intel Corporation, Collabora, Ltd., Red Hat, Inc. and others, MIT

        fdlibm, Copyright (C) 1993 by Sun Microsystems, Inc. All rights reserved.
        Permission to use, copy, modify, and distribute this software is freely granted, provided that this notice is preserved.

        """;

    /// <param name="packages">The folders of the packages. What has none is our own.</param>
    public static void Write(string file, IEnumerable<string> packages)
    {
        // Only the top of each folder is searched, and folders that do not exist are skipped.
        var found = packages.Where(Directory.Exists).SelectMany(static folder => Directory.GetFiles(folder, "*.nuspec"));
        // Sorting by length puts entries that only name a licence before those that carry long
        // texts, which is what the opening sentence promises.
        File.WriteAllText(file, "The game contains the following. Where only the name of a licence is given, its text stands further below.\n"
            + string.Concat(found.Select(Of).Append(Unnamed).OrderBy(static text => text.Length)));
    }

    static string Of(string package)
    {
        // Keyed by local name, since the XML namespace of a .nuspec varies; a missing element
        // gives an empty sequence.
        var said = XDocument.Load(package).Descendants().ToLookup(static entry => entry.Name.LocalName, static entry => entry.Value);
        string[] heading = [$"{said["id"].First()} {said["version"].First()}", said["copyright"].Concat(said["authors"]).First(),
            .. said["license"].Where(static name => !name.StartsWith("LICENSE"))];
        // Upper-casing lets license.txt match too, and ordinal order does not depend on the
        // machine's culture.
        var texts = from file in Directory.GetFiles(Path.GetDirectoryName(package)!).Order(StringComparer.Ordinal)
                    let name = Path.GetFileName(file).ToUpperInvariant()
                    where name.StartsWith("LICENSE") || name.StartsWith("THIRD-PARTY-NOTICES")
                    select $"\n{File.ReadAllText(file).ReplaceLineEndings("\n").Trim()}\n";
        return $"\n{string.Join(", ", heading)}\n{string.Concat(texts)}";
    }
}
