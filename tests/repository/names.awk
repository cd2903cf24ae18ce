# Prints names that are used for two different things in sources that are compiled as one unit: private names of two
# sources, or a private name and one that a header of the unit declares. The input is pieces.txt of a build folder,
# which lists the unit of each source. Run it in the repository's root folder.

function word(text) { # returns the last word of the text, or "" if that is a member or a macro
    sub(/[^A-Za-z0-9_]+$/, "", text)
    if (text ~ /[:~][A-Za-z0-9_]+$/) return ""
    sub(/^.*[^A-Za-z0-9_]/, "", text)
    return text ~ /^[A-Z_]*$|^static_assert$/ ? "" : text
}
function types(text,    parameters, count, i, all) { # returns the types of a function's parameters, without their names
    sub(/^[^(]*\(/, "", text)
    sub(/\).*/, "", text)
    while (match(text, /<[^<>]*>/)) { # commas in template arguments don't separate parameters
        all = substr(text, RSTART + 1, RLENGTH - 2)
        gsub(/,/, "_", all)
        text = substr(text, 1, RSTART - 1) "[" all "]" substr(text, RSTART + RLENGTH)
    }
    all = ""
    count = split(text, parameters, ",")
    for (i = 1; i <= count; ++i) {
        sub(/ *=.*/, "", parameters[i])
        sub(/[A-Za-z0-9_]+$/, "", parameters[i])
        gsub(/ /, "", parameters[i])
        all = all parameters[i] ","
    }
    return all
}
# Sets `names` to what a line declares, and returns how many names there are. `kinds` tells what each is: "type",
# "value", "(" with the types of a function's parameters, "defaults" for a function with default arguments, or the whole
# text of an alias.
function declared(text,    parts, count, i) {
    sub(/^template *<[^<>]*(<[^<>]*>[^<>]*)*> */, "", text)
    kinds[1] = "type"
    if (text ~ /^using enum/) {
        names[1] = "using enum"
        kinds[1] = text
    } else if (text ~ /^using [A-Za-z0-9_]+ =/) {
        names[1] = word(substr(text, 1, index(text, "=") - 1))
        kinds[1] = text
    } else if (text ~ /^(struct|class|union|enum|enum class|concept) /) {
        if (text ~ /;$/ && text !~ /^concept/) return 0
        sub(/ *( final|:[^:]|\{|=).*/, "", text)
        names[1] = word(text)
    } else if (text ~ /^(using|namespace|extern|friend|requires)/) {
        return 0
    } else {
        gsub(/"[^"]*"/, "\"\"", text)
        if (text ~ /^[^={]*\(([^0-9"{-]|$)/) {
            names[1] = word(substr(text, 1, index(text, "(") - 1))
            kinds[1] = text ~ /\(.*=.*\)/ ? "defaults" : "(" types(text) # a call may fit several functions then
        } else {
            while (gsub(/\([^()]*\)|\{[^{}]*\}|\[[^][]*\]|<[^<>]*>/, "", text)) continue
            gsub(/ *=[^,]*/, "", text)
            count = split(text, parts, ",")
            for (i = 1; i <= count; ++i) {
                names[i] = word(parts[i])
                kinds[i] = "value"
            }
            return count
        }
    }
    return names[1] != ""
}
# Reads a file, once. Names in its outermost namespace go to all[FILE], names that are private to it to own[FILE], and
# the headers that it includes to needs[FILE].
function read(file,    line, more, inside, depth, former, count, i, folder, parts) {
    if (file in needs) return
    needs[file] = all[file] = own[file] = ""
    while ((getline line < file) > 0) {
        if (line !~ /^}/) sub(/ *\/\/.*/, "", line)
        if (line ~ /^#include "/) {
            split(line, parts, "\"")
            needs[file] = needs[file] " " parts[2]
        } else if (line ~ /^#define / && file ~ /cpp$/) {
            split(line, parts, /[ (]/)
            macros[parts[2]] = 1
        } else if (line ~ /^#undef /) {
            split(line, parts, " ")
            delete macros[parts[2]]
        } else if (line ~ /^(inline )?namespace [A-Za-z]/) {
            if (++depth == 1) { split(line, parts, " "); space[file] = parts[2] }
        } else if (line ~ /^namespace \{/) {
            inside = 1
        } else if (line ~ /^\} \/\/ namespace$/ || (inside && line == "}" && former ~ /^[A-Za-z]/)) {
            inside = 0
        } else if (line ~ /^\} \/\/ namespace /) {
            --depth
        } else if (line ~ /^[A-Za-z_]/ && line !~ /^[A-Z_]+\(|:$/) {
            while (line !~ /[;{]/ && (getline more < file) > 0) {
                sub(/ *\/\/.*/, "", more)
                line = line " " more
            }
            count = declared(line)
            for (i = 1; i <= count; ++i) {
                if (names[i] == "") continue
                if (inside || (file ~ /cpp$/ && (line ~ /^(static|using) / || (line ~ /^const/ && kinds[i] == "value"))))
                    own[file] = own[file] names[i] "\t" kinds[i] "\n"
                else if (depth == 1) all[file] = all[file] names[i] "\n"
            }
        }
        if (line != "") former = line
    }
    close(file)
    for (i in macros) {
        own[file] = own[file] i "\tmacro\n"
        delete macros[i]
    }
}
function exists(file,    line, result) {
    if (!(file in found)) {
        found[file] = (getline line < file) > 0
        close(file)
    }
    return found[file]
}
function visit(file, piece,    folder, headers, lines, count, i) { # reads a file of this unit, and all that it includes
    if ((piece, file) in visited) return
    visited[piece, file]
    read(file)
    if (file !~ /cpp$/) {
        count = split(all[file], lines, "\n")
        for (i = 1; i < count; ++i) inHeader[piece, space[file], lines[i]] = file
    }
    folder = file
    sub(/[^\/]*$/, "", folder)
    count = split(needs[file], headers, " ")
    for (i = 1; i <= count; ++i) {
        if (exists(headers[i])) visit(headers[i], piece)
        else if (exists("tests/" headers[i])) visit("tests/" headers[i], piece)
        else if (exists(folder headers[i])) visit(folder headers[i], piece)
    }
}
function clash(name, a, b) {
    print name ": " a " and " b
    failed = 1
}

{
    sources[NR] = $2
    pieces[NR] = $1
    visit($2, $1)
}
END {
    for (n = 1; n <= NR; ++n) {
        count = split(own[sources[n]], lines, "\n")
        for (i = 1; i < count; ++i) {
            split(lines[i], parts, "\t")
            key = pieces[n] " " parts[1]
            kind = parts[2] ~ /^\(/ ? "function" : parts[2] ~ /^using/ ? "alias" : "other"
            if ((pieces[n], space[sources[n]], parts[1]) in inHeader)
                clash(parts[1], inHeader[pieces[n], space[sources[n]], parts[1]], sources[n])
            if (key in first && first[key] != sources[n] &&
                (kind != kindOf[key] || kind == "other" || ((key, parts[2]) in known) == (kind == "function")))
                clash(parts[1], first[key], sources[n])
            if (!(key in first)) first[key] = sources[n]
            kindOf[key] = kind
            known[key, parts[2]]
        }
    }
    exit failed
}
